/*
 * Shows the products of one purchase in groups, as a list that can't be edited. The id comes from
 * the route, `ler` asks `CompraAbertaService` to open that purchase, and the result comes back
 * through signals made from the facade's observables. While the selected purchase has no
 * `produtos`, the template adds the component for an absent purchase, whose retry event runs `ler`
 * again.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ListaProdutosSelecionadosComponent } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { CompraAbertaService } from '@app/orders-rewards/compra-shared/compra-aberta.service';
import { CompraAusenteComponent } from '@app/orders-rewards/compra-shared/compra-ausente.component';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-compra-itens-container',
  imports: [CompraAusenteComponent, ListaProdutosSelecionadosComponent, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      <qor-screen-title #bar title="Produtos" leftIcon="icon-arrow_back" leftIconColor="secondary" />
      <div class="lista">
        <qor-wide-title [bar]="bar" />
        @for (grupo of grupos(); track grupo.departamento) {
          <qor-lista-produtos-selecionados
            [produtosAgrupados]="grupo"
            [showIconDelete]="false"
            [showCombos]="false"
            [showPromotions]="false"
            [editable]="false"
          />
        }
        @if (!compra()?.produtos) {
          <qor-compra-ausente [naoLida]="naoLida() ?? false" (tentarDeNovo)="ler()" />
        }
      </div>
    </div>
  `,
  styles: `
    .lista {
      max-width: 42rem;
      margin: 0 auto;
    }

    qor-wide-title,
    qor-compra-ausente {
      padding: 0.938rem;
    }
  `,
})
export class CompraItensContainerComponent {
  private readonly compraAbertaService = inject(CompraAbertaService);
  private readonly compraFacade = inject(CompraFacade);
  /**
   * Read once from the snapshot, so an instance stays with one purchase. The route's text becomes
   * a number here; text that isn't numeric would give NaN.
   */
  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('compra'));

  /**
   * Undefined until the facade emits, hence the `?.` in the template.
   */
  protected readonly compra = toSignal(this.compraFacade.compra$);
  protected readonly naoLida = toSignal(this.compraFacade.compraNaoLida$);
  protected readonly grupos = toSignal(this.compraFacade.produtosCompraSelecionada$, { initialValue: [] });

  /**
   * Ionic calls this whenever the page is about to be shown, also when a kept page is shown again
   * and `ngOnInit` doesn't run.
   */
  ionViewWillEnter(): void {
    this.ler();
  }

  protected ler(): void {
    this.compraAbertaService.abrir(this.compraId);
  }
}
