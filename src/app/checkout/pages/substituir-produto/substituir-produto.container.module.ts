import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SubstituirProdutoContainerComponent } from '@app/checkout/pages/substituir-produto/substituir-produto.container';
import { ConfirmacaoSaidaPagamentoGuard } from '@app/payment/confirmacao-saida-pagamento.guard';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';

@NgModule({
  imports: [
    SubstituirProdutoModule,
    RouterModule.forChild([
      { path: '', component: SubstituirProdutoContainerComponent, canDeactivate: [ConfirmacaoSaidaPagamentoGuard] },
    ]),
  ],
})
export class SubstituirProdutoContainerModule {}
