/*
 * Lists the customer's coupons as cards that can't be pressed, and shows a retry message or an
 * empty state when there are none. It keeps no state of its own: the parent passes the coupons
 * with two load flags, and a retry goes back to it through `tentarDeNovo`. A coupon that has a
 * `compra_id` counts as used.
 */
import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Cupom } from '@app/core/models/cupom';
import { textoDoCredito } from '@app/orders-rewards/texto-do-credito';
import { CupomTileModule } from '@app/ui-kit/cupom/cupom-tile.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The order of the branches matters: coupons that are present win over both flags, so a failed
 * reload doesn't hide them. With no coupons and neither flag set, only the title shows, so "Nenhum
 * cupom encontrado" can't appear before `lidos` is true. A used coupon passes null as its expiry
 * date and is disabled whatever that date was.
 */
@Component({
  selector: 'qor-cupons',
  imports: [CupomTileModule, EmptyModule, NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Cupons" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-wide-title [bar]="bar" />
    @if (cupons().length) {
      <ul>
        @for (cupom of cupons(); track cupom.id) {
          <li>
            <qor-cupom
              eUnico
              exibirData
              [showCheckIcon]="false"
              [clickable]="false"
              [created]="cupom.created ?? hoje"
              [validade]="cupom.compra_id ? null : cupom.validade"
              [disabled]="!!cupom.compra_id || (cupom.validade | expiredDueDate)"
            >
              <b>{{ textoDoCredito(cupom.valor, cupom.cupom_motivo?.descricao) }}</b>
              @if (cupom.compra_id) {
                <p>Utilizado</p>
              }
            </qor-cupom>
          </li>
        }
      </ul>
    } @else if (naoLidos()) {
      <qor-nao-lido text="Não foi possível carregar os cupons." (tentarDeNovo)="tentarDeNovo.emit()" />
    } @else if (lidos()) {
      <qor-empty text="Nenhum cupom encontrado" [image]="imageUrl" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }

    qor-wide-title,
    ul {
      width: 100%;
      max-width: 81.25rem;
      margin: 0 auto;
      padding: 1rem 0.938rem;
    }

    qor-wide-title {
      padding-bottom: 0;
    }

    ul {
      display: grid;
      gap: 1rem;

      @media (min-width: 768px) {
        grid-template-columns: repeat(3, minmax(0, 1fr));
      }
    }

    b {
      font-weight: 500;
    }
  `,
})
export class CuponsComponent {
  readonly cupons = input<Cupom[]>([]);
  readonly lidos = input(false, { transform: booleanAttribute });
  readonly naoLidos = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();

  /**
   * Stands in for a missing `created`. It is set once, when the component is built.
   */
  protected readonly hoje = new Date();
  protected readonly textoDoCredito = textoDoCredito;
  protected readonly imageUrl = `${inject(ImagesPath)}price-tag.svg`;
}
