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
  /** One is being made, with the delivery that was chosen at the press. */
  criando: boolean;
  /** The store has been asked for it: there is no way back. */
  enviada: boolean;
  /** It is being paid or given up, whatever is read of it meanwhile. */
  encerrando: 'pagamento' | 'devolucao' | null;
  /** Of the reading alone: whether there is a purchase is known only after a success. Other answers set `status` too. */
  leitura: RequestStatus;
  /** Of the cart. */
  taxaServico: TaxaServico | null;
  leituraTaxa: RequestStatus;
}

const compraAdapter = createEntityAdapter<CompraEmProcesso>();

export const initialCompraEmProcessoState: CompraEmProcessoState = compraAdapter.getInitialState({
  data: null,
  compraEmProcessoId: null,
  criando: false,
  enviada: false,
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

/** What was paid, or was to be, is over: the new payments come with the purchase. */
const semPagamentos = (state: CompraEmProcessoState) => alterarCompra(state, { compra_pagamentos: [] });

export const compraEmProcessoReducer = createReducer(
  initialCompraEmProcessoState,
  on(
    CompraEmProcessoActions.criarCompra,
    CompraEmProcessoActions.getCompraEmProcesso,
    CompraEmProcessoActions.recriarCarrinhoContinuarComprando,
    CompraEmProcessoActions.continuarComprando,
    CompraEmProcessoActions.finalizarCompra,
    (state): CompraEmProcessoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(CompraEmProcessoActions.criarCompra, (state): CompraEmProcessoState => ({ ...state, criando: true })),
  on(CompraEmProcessoActions.enviarCompra, (state): CompraEmProcessoState => ({ ...state, enviada: true })),
  on(
    CompraEmProcessoActions.criarCompraSuccess,
    CompraEmProcessoActions.criarCompraEmpty,
    CompraEmProcessoActions.criarCompraFailure,
    (state): CompraEmProcessoState => ({ ...state, criando: false, enviada: false }),
  ),
  on(CompraEmProcessoActions.finalizarCompra, (state): CompraEmProcessoState => ({
    ...state,
    encerrando: 'pagamento',
  })),
  on(CompraEmProcessoActions.continuarComprando, (state): CompraEmProcessoState => ({
    ...state,
    encerrando: 'devolucao',
  })),
  on(
    CompraEmProcessoActions.continuarComprandoSuccess,
    CompraEmProcessoActions.continuarComprandoFailure,
    CompraEmProcessoActions.finalizarCompraSuccess,
    CompraEmProcessoActions.finalizarCompraFailure,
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
  // One that is held is known all the same.
  on(CompraEmProcessoActions.getCompraEmProcessoFailure, (state): CompraEmProcessoState => ({
    ...state,
    leitura: state.compraEmProcessoId === null ? RequestStatus.ERROR : RequestStatus.SUCCESS,
  })),
  // Merged: the card's holder and the cashback are known here only.
  on(
    CompraEmProcessoActions.criarCompraSuccess,
    CompraEmProcessoActions.getCompraEmProcessoSuccess,
    (state, { compra }) => {
      const dela = state.compraEmProcessoId === compra.id ? state : compraAdapter.removeAll(state);
      return compraAdapter.upsertOne(compra, { ...respondido(dela), compraEmProcessoId: compra.id });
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
  // The status is the purchase's: one that is being made or paid isn't done because the fee has arrived.
  on(CompraEmProcessoActions.getTaxaServico, (state): CompraEmProcessoState => ({
    ...state,
    leituraTaxa: RequestStatus.LOADING,
  })),
  on(CompraEmProcessoActions.getTaxaServicoSuccess, (state, { taxaServico }): CompraEmProcessoState => ({
    ...state,
    taxaServico,
    leituraTaxa: RequestStatus.SUCCESS,
  })),
  // The last one known stays. Without any the purchase goes on.
  on(CompraEmProcessoActions.getTaxaServicoFailure, (state): CompraEmProcessoState => ({
    ...state,
    taxaServico: state.taxaServico ?? { valor_taxa: null, mensagem: '' },
    leituraTaxa: RequestStatus.ERROR,
  })),
  on(CompraEmProcessoActions.finalizarCompraSuccess, (state) => respondido(semPagamentos(state))),
  on(CompraEmProcessoActions.cancelarPagamentoDigitalSuccess, (state) => semPagamentos(state)),
  on(CompraEmProcessoActions.resetCompraEmProcesso, () => initialCompraEmProcessoState),
);
