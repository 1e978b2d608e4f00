import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ConfirmacaoSaidaPagamentoGuard } from '@app/payment/confirmacao-saida-pagamento.guard';
import { PagamentoCarteiraDigitalContainerComponent } from '@app/payment/pages/pagamento/carteira-digital/pagamento-carteira-digital.container';
import { PagamentoCuponsContainerComponent } from '@app/payment/pages/pagamento/cupons/pagamento-cupons.container';
import { FormaPagamentoContainerComponent } from '@app/payment/pages/pagamento/forma-pagamento/forma-pagamento.container';
import { PagamentoCartaoContainerComponent } from '@app/payment/pages/pagamento/formulario-cartao/pagamento-cartao.container';
import { PagamentoContainerComponent } from '@app/payment/pages/pagamento/pagamento.container';
import { SaidaCarteiraDigitalGuard } from '@app/payment/pages/pagamento/saida-carteira-digital.guard';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CartaoStateModule } from '@app/state/cart-checkout/cartoes/cartao.module';
import { PagarCompraModule } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.module';
import { OpcaoFaturamentoModule } from '@app/state/cart-checkout/faturamento/opcao-faturamento.module';

/** All payment pages share one `PagamentoService`. */
@NgModule({
  imports: [
    CartaoStateModule,
    OpcaoFaturamentoModule,
    PagarCompraModule,
    RouterModule.forChild([
      { path: '', component: PagamentoContainerComponent, canDeactivate: [ConfirmacaoSaidaPagamentoGuard] },
      { path: 'forma-pagamento', component: FormaPagamentoContainerComponent },
      { path: 'cupons', component: PagamentoCuponsContainerComponent },
      { path: 'cartao/:tipo', component: PagamentoCartaoContainerComponent },
      {
        path: 'carteira-digital',
        component: PagamentoCarteiraDigitalContainerComponent,
        canDeactivate: [SaidaCarteiraDigitalGuard],
      },
    ]),
  ],
  providers: [PagamentoService, SaidaCarteiraDigitalGuard],
})
export default class PagamentoContainerModule {}
