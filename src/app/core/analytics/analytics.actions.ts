/*
 * Defines the NgRx actions that tell analytics what a customer did. `AnalyticsFacade` dispatches
 * them, so the rest of the app need not know them. They carry the app's own models, not the
 * provider's format: the conversion comes after the dispatch.
 */
import { createAction, props } from '@ngrx/store';
import { type ItemReportado } from '@app/core/analytics/item-ga4';
import { type Compra } from '@app/core/models/compra';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type Produto } from '@app/core/models/produto';

/**
 * NgRx tells actions apart by their text alone, so each text must stay unique. Viewing the cart
 * and starting the checkout carry no data, so their handler has to get the cart elsewhere. A
 * removal takes a list, because clearing the cart reports all its items at once.
 */
export const AnalyticsActions = {
  visualizarItem: createAction('[Analytics] Consumidor Visualiza A Página Do Produto', props<{ product: Produto }>()),
  buscarItem: createAction('[Analytics] Consumidor Pesquisa Um Produto', props<{ searchTerm: string }>()),
  addMinhaLista: createAction(
    '[Analytics] Consumidor Adiciona Algum Item Na Lista De Compras',
    props<{ product: Produto }>(),
  ),
  addToCarrinho: createAction('[Analytics] Consumidor Adiciona Um Item Ao Carrinho', props<{ item: ItemReportado }>()),
  removerDoCarrinho: createAction(
    '[Analytics] Consumidor Remove Um Item, Um Produto Ou Limpa O Carrinho',
    props<{ itens: ItemReportado[] }>(),
  ),
  visualizaCarrinho: createAction('[Analytics] Consumidor Visualiza O Carrinho'),
  iniciarCheckout: createAction('[Analytics] Consumidor Inicia O Processo De Finalização Da Compra'),
  addEntregaInfo: createAction(
    '[Analytics] Consumidor Envia As Informações De Entrega',
    props<{ compra: CompraEmProcesso }>(),
  ),
  addPagamentoInfo: createAction(
    '[Analytics] Consumidor Envia As Informações De Pagamento',
    props<{ tipoPagamentoId: number; compraEmProcesso: CompraEmProcesso | null }>(),
  ),
  pagamento: createAction('[Analytics] Consumidor Finaliza a Compra', props<{ pedido: Compra }>()),
  cadastrar: createAction('[Analytics] Consumidor Se Cadastra'),
  login: createAction('[Analytics] Consumidor Faz Login'),
};
