import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ResumoCompraContainerComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.container';
import { ConfirmacaoSaidaPagamentoGuard } from '@app/payment/confirmacao-saida-pagamento.guard';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ResumoCompraContainerComponent, canDeactivate: [ConfirmacaoSaidaPagamentoGuard] },
    ]),
  ],
})
export class ResumoCompraContainerModule {}
