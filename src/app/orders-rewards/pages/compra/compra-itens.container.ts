import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ListaProdutosSelecionadosComponent } from '@app/catalogue/presentation/item-carrinho/lista-produtos-selecionados.component';
import { CompraAbertaService } from '@app/orders-rewards/compra-shared/compra-aberta.service';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** All products of a purchase. */
@Component({
  selector: 'qor-compra-itens-container',
  imports: [ListaProdutosSelecionadosComponent, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      @if (grupos(); as grupos) {
        <qor-screen-title title="Produtos" leftIcon="icon-arrow_back" leftIconColor="secondary" />
        @for (grupo of grupos; track grupo.departamento) {
          <qor-lista-produtos-selecionados
            [produtosAgrupados]="grupo"
            [showIconDelete]="false"
            [showCombos]="false"
            [showPromotions]="false"
            [editable]="false"
          />
        }
      }
    </div>
  `,
})
export class CompraItensContainerComponent {
  private readonly compraAbertaService = inject(CompraAbertaService);
  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('compra'));

  protected readonly grupos = toSignal(inject(CompraFacade).produtosCompraSelecionada$);

  ionViewWillEnter(): void {
    this.compraAbertaService.abrir(this.compraId);
  }
}
