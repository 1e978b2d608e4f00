import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type CompraEmProcesso, type TaxaServico } from '@app/core/models/compra-em-processo';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

export const compraEmProcessoFeatureKey = 'compra-em-processo';

export interface CompraEmProcessoState extends BaseState<null>, EntityState<CompraEmProcesso> {
  compraEmProcessoId: number | null;
  /**
   * `preparando`: "Realizar Pagamento" was pressed, and the app checks whether a purchase can be made. `enviada`: the
   * request that makes the purchase was sent. Null: no purchase is being made.
   */
  criando: 'preparando' | 'enviada' | null;
  /**
   * `pagamento`: the purchase is being paid, or a wallet's code is being cancelled. `devolucao`: the purchase is being
   * turned into a cart again.
   */
  encerrando: 'pagamento' | 'devolucao' | null;
  /**
   * Tells whether the purchase has been read. `status` can't tell this, because requests that make, pay or give up a
   * purchase change `status`, too.
   */
  leitura: RequestStatus;
  /** The service fee of the cart. An open purchase has its own service fee, in `taxa_de_servico`. */
  taxaServico: TaxaServico | null;
  leituraTaxa: RequestStatus;
}

const compraAdapter = createEntityAdapter<CompraEmProcesso>();

export const initialCompraEmProcessoState: CompraEmProcessoState = compraAdapter.getInitialState({
  data: null,
  compraEmProcessoId: null,
  criando: null,
  encerrando: null,
  leitura: RequestStatus.PENDING,
  taxaServico: null,
  leituraTaxa: RequestStatus.PENDING,
  status: RequestStatus.PENDING,
  error: null,
});

const respondido = (state: CompraEmProcessoState): CompraEmProcessoState => ({
  ...state,
  status: RequestStatus.SUCCESS,
  error: null,
});

const alterarCompra = (state: CompraEmProcessoState, changes: Partial<CompraEmProcesso>): CompraEmProcessoState =>
  state.compraEmProcessoId === null ? state : compraAdapter.updateOne({ id: state.compraEmProcessoId, changes }, state);

/** Forgets the payments of the purchase in the state. After a new or a cancelled payment, they are out of date. */
const semPagamentos = (state: CompraEmProcessoState) => alterarCompra(state, { compra_pagamentos: [] });

export const compraEmProcessoReducer = createReducer(
  initialCompraEmProcessoState,
  on(
    CompraEmProcessoActions.criarCompra,
    CompraEmProcessoActions.getCompraEmProcesso,
    CompraEmProcessoActions.recriarCarrinhoContinuarComprando,
    CompraEmProcessoActions.finalizarCompra,
    (state): CompraEmProcessoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(CompraEmProcessoActions.criarCompra, (state): CompraEmProcessoState => ({ ...state, criando: 'preparando' })),
  on(CompraEmProcessoActions.enviarCompra, (state): CompraEmProcessoState => ({ ...state, criando: 'enviada' })),
  on(
    CompraEmProcessoActions.criarCompraSuccess,
    CompraEmProcessoActions.criarCompraEmpty,
    CompraEmProcessoActions.criarCompraFailure,
    (state): CompraEmProcessoState => ({ ...state, criando: null }),
  ),
  on(
    CompraEmProcessoActions.finalizarCompra,
    CompraEmProcessoActions.cancelarPagamentoDigital,
    (state): CompraEmProcessoState => ({ ...state, encerrando: 'pagamento' }),
  ),
  on(CompraEmProcessoActions.recriarCarrinhoContinuarComprando, (state): CompraEmProcessoState => ({
    ...state,
    encerrando: 'devolucao',
  })),
  on(
    CompraEmProcessoActions.continuarComprandoSuccess,
    CompraEmProcessoActions.continuarComprandoFailure,
    CompraEmProcessoActions.finalizarCompraSuccess,
    CompraEmProcessoActions.finalizarCompraFailure,
    CompraEmProcessoActions.cancelarPagamentoDigitalSuccess,
    CompraEmProcessoActions.cancelarPagamentoDigitalFailure,
    (state): CompraEmProcessoState => ({ ...state, encerrando: null }),
  ),
  on(
    CompraEmProcessoActions.getCompraEmProcesso,
    CarrinhoActions.manterCarrinhoClienteSuccess,
    ClienteActions.getClienteSuccess,
    (state): CompraEmProcessoState => ({ ...state, leitura: RequestStatus.LOADING }),
  ),
  on(
    CompraEmProcessoActions.getCompraEmProcessoSuccess,
    CompraEmProcessoActions.getCompraEmProcessoEmpty,
    CompraEmProcessoActions.criarCompraSuccess,
    (state): CompraEmProcessoState => ({ ...state, leitura: RequestStatus.SUCCESS }),
  ),
  // If reading fails while a purchase is in the state, that purchase is still used: `leitura` doesn't become `ERROR`.
  on(CompraEmProcessoActions.getCompraEmProcessoFailure, (state): CompraEmProcessoState => ({
    ...state,
    leitura: state.compraEmProcessoId === null ? RequestStatus.ERROR : RequestStatus.SUCCESS,
  })),
  on(
    CompraEmProcessoActions.criarCompraSuccess,
    CompraEmProcessoActions.getCompraEmProcessoSuccess,
    (state, { compra }) => {
      const semOutra = state.compraEmProcessoId === compra.id ? state : compraAdapter.removeAll(state);
      // `upsertOne` keeps what the store's answer doesn't have: the card's holder and the cashback.
      return compraAdapter.upsertOne(compra, { ...respondido(semOutra), compraEmProcessoId: compra.id });
    },
  ),
  on(CompraEmProcessoActions.criarCompraEmpty, respondido),
  on(CompraEmProcessoActions.getCompraEmProcessoEmpty, CompraEmProcessoActions.continuarComprandoSuccess, (state) =>
    compraAdapter.removeAll({ ...respondido(state), compraEmProcessoId: null }),
  ),
  on(
    CompraEmProcessoActions.criarCompraFailure,
    CompraEmProcessoActions.getCompraEmProcessoFailure,
    CompraEmProcessoActions.continuarComprandoFailure,
    CompraEmProcessoActions.finalizarCompraFailure,
    (state, { error }): CompraEmProcessoState => ({
      ...state,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
  on(CompraEmProcessoActions.setPortador, (state, { portador }) =>
    alterarCompra(state, { portador: portador ?? null }),
  ),
  on(CompraEmProcessoActions.setCashback, (state, { valorCashback }) =>
    alterarCompra(state, { valor_cashback: valorCashback }),
  ),
  // Don't change `status` here: it belongs to requests for the purchase, which may still be running.
  on(CompraEmProcessoActions.getTaxaServico, (state): CompraEmProcessoState => ({
    ...state,
    leituraTaxa: RequestStatus.LOADING,
  })),
  on(CompraEmProcessoActions.getTaxaServicoSuccess, (state, { taxaServico }): CompraEmProcessoState => ({
    ...state,
    taxaServico,
    leituraTaxa: RequestStatus.SUCCESS,
  })),
  // Keeps the last known service fee. If no service fee was ever read, the customer buys without a service fee.
  on(CompraEmProcessoActions.getTaxaServicoFailure, (state): CompraEmProcessoState => ({
    ...state,
    taxaServico: state.taxaServico ?? { valor_taxa: null, mensagem: '' },
    leituraTaxa: RequestStatus.ERROR,
  })),
  on(CompraEmProcessoActions.finalizarCompraSuccess, (state) => respondido(semPagamentos(state))),
  on(CompraEmProcessoActions.cancelarPagamentoDigitalSuccess, (state) => semPagamentos(state)),
  on(CompraEmProcessoActions.resetCompraEmProcesso, () => initialCompraEmProcessoState),
);
