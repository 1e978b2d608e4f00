import { booleanAttribute, Component, computed, input } from '@angular/core';
import { format } from 'date-fns';
import { type Compra } from '@app/core/models/compra';
import { CardModule } from '@app/ui-kit/card/card.module';

@Component({
  selector: 'qor-card-detalhes-compra',
  imports: [CardModule],
  template: `
    @if (compra(); as compra) {
      @if (resumoFinal()) {
        <qor-card-basico class="concluida" disableRipple title="Compra Concluída" icon="icon-check_circle">
          <span expandedContent>Compra n° {{ compra.id }}</span>
        </qor-card-basico>
      } @else {
        <qor-card-basico disableRipple title="Detalhes da Compra" icon="icon-info">
          <div expandedContent>
            <p>
              <span>N° {{ compra.id }}</span>
              <span>Data {{ data() }}</span>
            </p>
            <div class="qor-divider"></div>
            <p>
              <span>Status</span>
              <b>{{ compra.status_cliente }}</b>
            </p>
          </div>
        </qor-card-basico>
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .concluida {
      display: block;
      border: 1px solid var(--qor-color-primary-main);
      border-radius: 5px;
      background: var(--qor-color-complementary-main);
    }

    p {
      display: flex;
      justify-content: space-between;
      padding: 0.5rem 0;
      gap: 1rem;
    }
  `,
})
export class CardDetalhesCompraComponent {
  readonly compra = input<Compra | null>();
  /** True on the page that follows the payment of the purchase. */
  readonly resumoFinal = input(false, { transform: booleanAttribute });

  protected readonly data = computed(() => {
    const created = this.compra()?.created;
    return created ? format(created, 'dd/MM/yyyy') : '';
  });
}
