import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { type Compra } from '@app/core/models/compra';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';

export const compraFeatureKey = 'compra';

export interface CompraData {
  /** How many days old a purchase may be for an exchange, and for a return. */
  prazoTroca: number | null;
  prazoDevolucao: number | null;
  /** The answered questions of the purchase asked for last. */
  perguntas: PerguntaRespondida[] | null;
}

/** Every purchase that any list or detail brought. */
export interface CompraState extends BaseState<CompraData, string | null>, EntityState<Compra> {
  compraSelecionadaId: number | null;
  /** The list of all purchases didn't come when it was last asked for. */
  comprasFalharam: boolean;
  /** The purchase that was asked for last and didn't come. */
  compraNaoCarregadaId: number | null;
}

export const compraAdapter = createEntityAdapter<Compra>();

export const initialCompraState: CompraState = compraAdapter.getInitialState({
  data: { prazoTroca: null, prazoDevolucao: null, perguntas: null },
  compraSelecionadaId: null,
  comprasFalharam: false,
  compraNaoCarregadaId: null,
  status: RequestStatus.PENDING,
  error: null,
});

const respondido = (state: CompraState, data: Partial<CompraData> = {}): CompraState => ({
  ...state,
  data: { ...state.data, ...data },
  status: RequestStatus.SUCCESS,
  error: null,
});

const recusado = (state: CompraState, error: ApiError): CompraState => ({
  ...state,
  status: RequestStatus.ERROR,
  error: mensagemDoServidor(error),
});

const emOrdem = (compras: Compra[], state: CompraState): CompraState => ({
  ...state,
  ids: [...new Set([...compras.map(({ id }) => id), ...(state.ids as number[])])],
});

export const compraReducer = createReducer(
  initialCompraState,
  on(CompraActions.selectCompra, (state, { compraSelecionadaId }): CompraState => ({ ...state, compraSelecionadaId })),
  on(CompraActions.getCompras, (state): CompraState => ({
    ...state,
    comprasFalharam: false,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    CompraActions.getComprasEmAberto,
    CompraActions.getTrocaDevolucao,
    CompraActions.getComprasTrocasDevolucao,
    (state): CompraState => ({ ...state, status: RequestStatus.LOADING }),
  ),
  on(CompraActions.getCompra, (state): CompraState => ({
    ...state,
    status: RequestStatus.LOADING,
    compraNaoCarregadaId: null,
  })),
  // Merged: the lists are filters over one collection. Complete lists tell the order, too.
  on(CompraActions.getComprasSuccess, CompraActions.getTrocaDevolucaoSuccess, (state, { compras }) =>
    emOrdem(compras, compraAdapter.upsertMany(compras, respondido(state))),
  ),
  on(CompraActions.getComprasEmAbertoSuccess, CompraActions.getComprasTrocasDevolucaoSuccess, (state, { compras }) =>
    compraAdapter.upsertMany(compras, respondido(state)),
  ),
  on(CompraActions.getCompraSuccess, (state, { compra }) => compraAdapter.upsertOne(compra, respondido(state))),
  // Beside the purchases: a time that can't be read says nothing about them.
  on(CompraActions.getPrazoTrocaDevolucaoSuccess, (state, { prazoTroca, prazoDevolucao }): CompraState => ({
    ...state,
    data: { ...state.data, prazoTroca, prazoDevolucao },
  })),
  on(CompraActions.getPerguntasCompraComRespostaSuccess, (state, { perguntas }) => respondido(state, { perguntas })),
  on(
    CompraActions.getComprasEmAbertoFailure,
    CompraActions.getTrocaDevolucaoFailure,
    CompraActions.getComprasTrocasDevolucaoFailure,
    CompraActions.getPerguntasCompraComRespostaFailure,
    CompraActions.cancelarCompraFailure,
    CompraActions.repetirCompraFailure,
    (state, { error }) => recusado(state, error),
  ),
  on(CompraActions.getComprasFailure, (state, { error }): CompraState => ({
    ...recusado(state, error),
    comprasFalharam: true,
  })),
  on(CompraActions.getCompraFailure, (state, { compraId, error }): CompraState => ({
    ...recusado(state, error),
    compraNaoCarregadaId: compraId,
  })),
);
