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
  /** `prazoTroca` and `prazoDevolucao` are the periods for exchanges and returns, in days since the purchase. */
  prazoTroca: number | null;
  prazoDevolucao: number | null;
  /** The customer's answers to the store's questions about the purchase with the id `perguntasDe`. */
  perguntas: PerguntaRespondida[] | null;
  perguntasDe: number | null;
}

/** `comprasTrocasDevolucao` contains the purchases, exchanges and returns that are neither finished nor cancelled. */
export type ListaDeCompras = 'compras' | 'trocaDevolucao' | 'comprasTrocasDevolucao';

/** The entities are all purchases that have been read, whether in a list or singly. */
export interface CompraState extends BaseState<CompraData, string | null>, EntityState<Compra> {
  compraSelecionadaId: number | null;
  /**
   * Each list has a status of its own: with a shared status, the success of one list would hide the failure of another.
   */
  listas: Record<ListaDeCompras, RequestStatus>;
  compraNaoLidaId: number | null;
}

export const compraAdapter = createEntityAdapter<Compra>();

export const initialCompraState: CompraState = compraAdapter.getInitialState({
  data: { prazoTroca: null, prazoDevolucao: null, perguntas: null, perguntasDe: null },
  compraSelecionadaId: null,
  listas: {
    compras: RequestStatus.PENDING,
    trocaDevolucao: RequestStatus.PENDING,
    comprasTrocasDevolucao: RequestStatus.PENDING,
  },
  compraNaoLidaId: null,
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

const receber = (state: CompraState, compras: Compra[]): CompraState =>
  compraAdapter.upsertMany(compras, respondido(state));

const comStatus = (state: CompraState, lista: ListaDeCompras, status: RequestStatus): CompraState => ({
  ...state,
  listas: { ...state.listas, [lista]: status },
});

const emOrdem = (compras: Compra[], state: CompraState): CompraState => ({
  ...state,
  ids: [...new Set([...compras.map(({ id }) => id), ...(state.ids as number[])])],
});

export const compraReducer = createReducer(
  initialCompraState,
  on(CompraActions.selectCompra, (state, { compraSelecionadaId }): CompraState => ({ ...state, compraSelecionadaId })),
  on(CompraActions.getCompras, (state, { calada }) =>
    calada ? state : comStatus({ ...state, status: RequestStatus.LOADING }, 'compras', RequestStatus.LOADING),
  ),
  on(CompraActions.getTrocaDevolucao, (state, { calada }) =>
    calada ? state : comStatus({ ...state, status: RequestStatus.LOADING }, 'trocaDevolucao', RequestStatus.LOADING),
  ),
  on(CompraActions.getComprasTrocasDevolucao, (state) =>
    comStatus({ ...state, status: RequestStatus.LOADING }, 'comprasTrocasDevolucao', RequestStatus.LOADING),
  ),
  on(CompraActions.getComprasEmAberto, (state): CompraState => ({ ...state, status: RequestStatus.LOADING })),
  on(CompraActions.getCompra, (state): CompraState => ({
    ...state,
    status: RequestStatus.LOADING,
    compraNaoLidaId: null,
  })),
  // The state holds the purchases of all lists together, and the selectors filter them. `emOrdem` moves the purchases
  // of the latest answer to the front.
  on(CompraActions.getComprasSuccess, (state, { compras }) =>
    emOrdem(compras, receber(comStatus(state, 'compras', RequestStatus.SUCCESS), compras)),
  ),
  on(CompraActions.getTrocaDevolucaoSuccess, (state, { compras }) =>
    emOrdem(compras, receber(comStatus(state, 'trocaDevolucao', RequestStatus.SUCCESS), compras)),
  ),
  on(CompraActions.getComprasTrocasDevolucaoSuccess, (state, { compras }) =>
    receber(comStatus(state, 'comprasTrocasDevolucao', RequestStatus.SUCCESS), compras),
  ),
  on(CompraActions.getComprasEmAbertoSuccess, (state, { compras }) => receber(state, compras)),
  on(CompraActions.getCompraSuccess, (state, { compra }) => {
    const { compraNaoLidaId: id } = state;
    return compraAdapter.upsertOne(compra, {
      ...respondido(state),
      compraNaoLidaId: id === compra.id ? null : id,
    });
  }),
  // Leaves `status` unchanged, because it tells whether purchases are being read.
  on(CompraActions.getPrazoTrocaDevolucaoSuccess, (state, { prazoTroca, prazoDevolucao }): CompraState => ({
    ...state,
    data: { ...state.data, prazoTroca, prazoDevolucao },
  })),
  on(CompraActions.getPerguntasCompraComResposta, (state, { compraId }): CompraState => {
    const { perguntasDe } = state.data;
    return compraId === perguntasDe
      ? state
      : { ...state, data: { ...state.data, perguntas: null, perguntasDe: compraId } };
  }),
  on(CompraActions.getPerguntasCompraComRespostaSuccess, (state, { perguntas }) => respondido(state, { perguntas })),
  on(
    CompraActions.getComprasEmAbertoFailure,
    CompraActions.getPerguntasCompraComRespostaFailure,
    CompraActions.cancelarCompraFailure,
    CompraActions.repetirCompraFailure,
    (state, { error }) => recusado(state, error),
  ),
  on(CompraActions.getComprasFailure, (state, { error }) =>
    comStatus(recusado(state, error), 'compras', RequestStatus.ERROR),
  ),
  on(CompraActions.getTrocaDevolucaoFailure, (state, { error }) =>
    comStatus(recusado(state, error), 'trocaDevolucao', RequestStatus.ERROR),
  ),
  on(CompraActions.getComprasTrocasDevolucaoFailure, (state, { error }) =>
    comStatus(recusado(state, error), 'comprasTrocasDevolucao', RequestStatus.ERROR),
  ),
  on(CompraActions.getCompraFailure, (state, { compraId, error }): CompraState => ({
    ...recusado(state, error),
    compraNaoLidaId: compraId,
  })),
);
