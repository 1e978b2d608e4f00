import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody, type Paginator } from '@app/core/models/api';
import { type ListaItem } from '@app/core/models/lista-item';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';

export const listaItensFeatureKey = 'lista-itens';

/** A change that the store has yet to answer; without a quantity the product keeps its own. */
interface Mudanca {
  listaId: number | string;
  produto_id: number;
  quantidade?: number;
}

export interface ListaItensState extends BaseState<EntityState<ListaItem>, ApiErrorBody | null> {
  /** Whose items these are; none while no list is open. */
  listaId?: number | undefined;
  /** They couldn't be read, whatever was changed since. */
  itensFalharam: boolean;
  /** Of the page received last. */
  pagina?: Paginator | undefined;
  /** Of all lists, in the order in which they are sent and answered. */
  porResponder: Mudanca[];
}

export const listaItensAdapter = createEntityAdapter<ListaItem>({ selectId: ({ produto_id }) => produto_id });

export const initialListaItensState: ListaItensState = {
  data: listaItensAdapter.getInitialState(),
  itensFalharam: false,
  porResponder: [],
  status: RequestStatus.PENDING,
  error: null,
};

const respondido = (state: ListaItensState, novos: Partial<ListaItensState> = {}): ListaItensState => ({
  ...state,
  ...novos,
  status: RequestStatus.SUCCESS,
  error: null,
});

export const listaItensReducer = createReducer(
  initialListaItensState,
  // The products of another list don't stand in for those of this one.
  on(ListaItensActions.getItensMinhaLista, (state, { listaId }): ListaItensState => ({
    ...state,
    data: listaId === state.listaId ? state.data : listaItensAdapter.removeAll(state.data),
    listaId,
    itensFalharam: false,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ListaItensActions.editItemLista, ListaItensActions.addItemLista, (state, mudanca): ListaItensState => ({
    ...state,
    porResponder: [...state.porResponder, mudanca],
    status: RequestStatus.LOADING,
  })),
  // After the last page the end of the scroll goes on reporting itself, and nothing would end the loading.
  on(ListaItensActions.nextPage, (state): ListaItensState => {
    const { pagina } = state;
    return pagina && pagina.page >= pagina.total_pages ? state : { ...state, status: RequestStatus.LOADING };
  }),
  on(ListaItensActions.getItensMinhaListaSuccess, (state, { itens, pagina }) =>
    respondido(state, { data: listaItensAdapter.setAll(itens, state.data), itensFalharam: false, pagina }),
  ),
  on(ListaItensActions.nextPageSuccess, (state, { itens, pagina }) =>
    respondido(state, { data: listaItensAdapter.addMany(itens, state.data), pagina }),
  ),
  on(ListaItensActions.editItemListaSuccess, ListaItensActions.editItemListaFailure, (state): ListaItensState => ({
    ...state,
    porResponder: state.porResponder.slice(1),
  })),
  // The answer may come when another list is open, or none.
  on(ListaItensActions.editItemListaSuccess, (state, { produto, listaId }) =>
    respondido(
      state,
      Number(listaId) === state.listaId ? { data: listaItensAdapter.upsertOne(produto, state.data) } : {},
    ),
  ),
  on(ListaItensActions.deleteItemListaSuccess, (state, { produto_id, listaId }) =>
    respondido(
      state,
      Number(listaId) === state.listaId ? { data: listaItensAdapter.removeOne(produto_id, state.data) } : {},
    ),
  ),
  on(ListaItensActions.addItensListaCarrinho, (state): ListaItensState => ({
    ...state,
    status: RequestStatus.LOADING,
  })),
  on(ListaItensActions.addItensListaCarrinhoSuccess, (state) => respondido(state)),
  on(ListaItensActions.getItensMinhaListaFailure, (state): ListaItensState => ({ ...state, itensFalharam: true })),
  on(
    ListaItensActions.getItensMinhaListaFailure,
    ListaItensActions.nextPageFailure,
    ListaItensActions.editItemListaFailure,
    ListaItensActions.addItensListaCarrinhoFailure,
    (state, { error }): ListaItensState => ({ ...state, status: RequestStatus.ERROR, error: error.error }),
  ),
  on(ListaItensActions.resetItensMinhaLista, ({ porResponder }) => ({ ...initialListaItensState, porResponder })),
);
