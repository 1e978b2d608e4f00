import { NgModule } from '@angular/core';
import { AnalyticsModule } from '@app/state/analytics/analytics.module';
import { LoadingStateModule } from '@app/state/base/loading/loading.module';
import { CarrinhoItensModule } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.module';
import { CarrinhoModule } from '@app/state/cart-checkout/carrinho/carrinho.module';
import { CentroDistribuicaoModule } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.module';
import { CepModule } from '@app/state/cart-checkout/cep/cep.module';
import { CompraEmProcessoModule } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.module';
import { CupomModule } from '@app/state/cart-checkout/cupons/cupom.module';
import { DescontoModule } from '@app/state/cart-checkout/descontos/desconto.module';
import { EnderecoModule } from '@app/state/cart-checkout/endereco/endereco.module';
import { FidelidadeModule } from '@app/state/cart-checkout/fidelidade/fidelidade.module';
import { FormaPagamentosModule } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.module';
import { PerguntasModule } from '@app/state/cart-checkout/perguntas/perguntas.module';
import { SelecaoCdModule } from '@app/state/cart-checkout/selecao-cd/selecao-cd.module';
import { TipoEntregasModule } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.module';
import { AplicativoStateModule } from '@app/state/catalogue-customer/aplicativo/aplicativo.module';
import { BucketsStateModule } from '@app/state/catalogue-customer/buckets/buckets.module';
import { CashbackStateModule } from '@app/state/catalogue-customer/cashback/cashback.module';
import { ClassificacaoMercadologicaStateModule } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.module';
import { ClienteStateModule } from '@app/state/catalogue-customer/cliente/cliente.module';
import { ConfiguracaoOmnichannelStateModule } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.module';
import { FilialStateModule } from '@app/state/catalogue-customer/filial/filial.module';
import { ParametrosStateModule } from '@app/state/catalogue-customer/parametros/parametros.module';
import { SessaoStateModule } from '@app/state/catalogue-customer/sessao/sessao.module';
import { TermosDeUsoStateModule } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.module';

/**
 * The features that live as long as the app. Their effects run in this order. `SelecaoCdModule` sends the waiting
 * changes of the cart after the customer has chosen a store or logged in. It must come last, so that all other features
 * handle the choice or login first.
 */
@NgModule({
  imports: [
    AplicativoStateModule,
    ClassificacaoMercadologicaStateModule,
    LoadingStateModule,
    ParametrosStateModule,
    BucketsStateModule,
    ClienteStateModule,
    TermosDeUsoStateModule,
    CarrinhoModule,
    CarrinhoItensModule,
    CepModule,
    CentroDistribuicaoModule,
    TipoEntregasModule,
    FilialStateModule,
    EnderecoModule,
    ConfiguracaoOmnichannelStateModule,
    CupomModule,
    PerguntasModule,
    FormaPagamentosModule,
    DescontoModule,
    FidelidadeModule,
    CompraEmProcessoModule,
    SessaoStateModule,
    CashbackStateModule,
    AnalyticsModule,
    SelecaoCdModule,
  ],
})
export class StateModule {}
