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
  /** The server has said whether there is a purchase. The status alone doesn't tell: the fee's answers set it too. */
  conhecida: boolean;
  taxaServico: TaxaServico | null;
  /** The server's time at the last finalisation. */
  current_date: string | null;
  /** When that arrived, by this device's clock. */
  current_date_recebida: number | null;
}

const compraAdapter = createEntityAdapter<CompraEmProcesso>();

export const initialCompraEmProcessoState: CompraEmProcessoState = compraAdapter.getInitialState({
  data: null,
  compraEmProcessoId: null,
  conhecida: false,
  taxaServico: null,
  current_date: null,
  current_date_recebida: null,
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

export const compraEmProcessoReducer = createReducer(
  initialCompraEmProcessoState,
  on(
    CompraEmProcessoActions.criarCompra,
    CompraEmProcessoActions.getCompraEmProcesso,
    CompraEmProcessoActions.continuarComprando,
    CompraEmProcessoActions.finalizarCompra,
    (state): CompraEmProcessoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(
    CompraEmProcessoActions.getCompraEmProcesso,
    CarrinhoActions.manterCarrinhoClienteSuccess,
    ClienteActions.getClienteSuccess,
    (state): CompraEmProcessoState => ({ ...state, conhecida: false }),
  ),
  on(
    CompraEmProcessoActions.getCompraEmProcessoSuccess,
    CompraEmProcessoActions.getCompraEmProcessoEmpty,
    CompraEmProcessoActions.getCompraEmProcessoFailure,
    CompraEmProcessoActions.criarCompraSuccess,
    (state): CompraEmProcessoState => ({ ...state, conhecida: true }),
  ),
  // Merged: the card's holder and the cashback are known here only.
  on(
    CompraEmProcessoActions.criarCompraSuccess,
    CompraEmProcessoActions.getCompraEmProcessoSuccess,
    (state, { compra }) => compraAdapter.upsertOne(compra, { ...respondido(state), compraEmProcessoId: compra.id }),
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
  on(CompraEmProcessoActions.getTaxaServicoSuccess, (state, { taxaServico }): CompraEmProcessoState => ({
    ...respondido(state),
    taxaServico,
  })),
  // Without a fee the purchase goes on.
  on(CompraEmProcessoActions.getTaxaServicoFailure, (state, { error }): CompraEmProcessoState => ({
    ...state,
    taxaServico: { valor_taxa: null, mensagem: '' },
    status: RequestStatus.SUCCESS,
    error: mensagemDoServidor(error),
  })),
  on(CompraEmProcessoActions.finalizarCompraSuccess, (state, { current_date, recebida }): CompraEmProcessoState => ({
    ...respondido(alterarCompra(state, { compra_pagamentos: [] })),
    current_date: current_date ?? null,
    current_date_recebida: recebida,
  })),
  on(CompraEmProcessoActions.resetCompraEmProcesso, () => initialCompraEmProcessoState),
);
