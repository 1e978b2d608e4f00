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
  /** The server has said whether there is a purchase. The status alone doesn't tell: other answers set it too. */
  conhecida: boolean;
  /** Of the cart. */
  taxaServico: TaxaServico | null;
  buscandoTaxa: boolean;
  /** The server's time at the last finalisation. */
  current_date: string | null;
}

const compraAdapter = createEntityAdapter<CompraEmProcesso>();

export const initialCompraEmProcessoState: CompraEmProcessoState = compraAdapter.getInitialState({
  data: null,
  compraEmProcessoId: null,
  conhecida: false,
  taxaServico: null,
  buscandoTaxa: false,
  current_date: null,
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
  on(CompraEmProcessoActions.getTaxaServico, (state): CompraEmProcessoState => ({ ...state, buscandoTaxa: true })),
  on(CompraEmProcessoActions.getTaxaServicoSuccess, (state, { taxaServico }): CompraEmProcessoState => ({
    ...state,
    taxaServico,
    buscandoTaxa: false,
  })),
  // Without a fee the purchase goes on.
  on(CompraEmProcessoActions.getTaxaServicoFailure, (state): CompraEmProcessoState => ({
    ...state,
    taxaServico: { valor_taxa: null, mensagem: '' },
    buscandoTaxa: false,
  })),
  on(CompraEmProcessoActions.finalizarCompraSuccess, (state, { current_date }): CompraEmProcessoState => ({
    ...respondido(semPagamentos(state)),
    current_date: current_date ?? null,
  })),
  on(CompraEmProcessoActions.cancelarPagamentoDigitalSuccess, (state) => semPagamentos(state)),
  on(CompraEmProcessoActions.resetCompraEmProcesso, () => initialCompraEmProcessoState),
);
