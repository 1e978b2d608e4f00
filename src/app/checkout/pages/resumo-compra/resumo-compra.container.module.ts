import { NgModule } from '@angular/core';
import { ResumoCompraContainerComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.container';
import { RouterModule } from '@app/core/shared/router.module';
import { ConfirmacaoSaidaPagamentoGuard } from '@app/payment/confirmacao-saida-pagamento.guard';
import { DesistirDaCompraModule } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.module';

@NgModule({
  imports: [
    DesistirDaCompraModule,
    RouterModule.forChild([
      { path: '', component: ResumoCompraContainerComponent, canDeactivate: [ConfirmacaoSaidaPagamentoGuard] },
    ]),
  ],
})
export default class ResumoCompraContainerModule {}
