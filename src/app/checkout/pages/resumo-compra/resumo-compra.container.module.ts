import { NgModule } from '@angular/core';
import { ResumoCompraContainerComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.container';
import { RouterModule } from '@app/core/shared/router.module';
import { ConfirmacaoSaidaPagamentoGuard } from '@app/payment/confirmacao-saida-pagamento.guard';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ResumoCompraContainerComponent, canDeactivate: [ConfirmacaoSaidaPagamentoGuard] },
    ]),
  ],
})
export default class ResumoCompraContainerModule {}
