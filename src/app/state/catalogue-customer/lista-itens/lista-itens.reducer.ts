import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody, type Paginator } from '@app/core/models/api';
import { type ListaItem } from '@app/core/models/lista-item';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import {
  ListaItensActions,
  type MudancaDaLista,
  type PedidoDeItens,
} from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';
import { temMais } from '@app/state/catalogue-customer/produtos/tem-mais';

export const listaItensFeatureKey = 'lista-itens';

/** `status` belongs to requests that read the products, not to changes. */
export interface ListaItensState extends BaseState<EntityState<ListaItem>, ApiErrorBody | null> {
  pedido: PedidoDeItens | null;
  /** The number of the last loaded page, and the total number of pages. Absent until the first page has loaded. */
  pagina?: Paginator | undefined;
  /** The changes of all shopping lists that the store hasn't answered yet, in the order in which they are sent. */
  porResponder: MudancaDaLista[];
}

export const listaItensAdapter = createEntityAdapter<ListaItem>({ selectId: ({ produto_id }) => produto_id });

export const initialListaItensState: ListaItensState = {
  data: listaItensAdapter.getInitialState(),
  pedido: null,
  porResponder: [],
  status: RequestStatus.PENDING,
  error: null,
};

const isMesmoPedido = (a: PedidoDeItens, b: PedidoDeItens | null): boolean =>
  a.listaId === b?.listaId && a.departamentoId === b.departamentoId;

const respondido = { status: RequestStatus.SUCCESS, error: null };

export const listaItensReducer = createReducer(
  initialListaItensState,
  // If the same products are requested again, the old products stay visible until the answer arrives.
  on(ListaItensActions.getItensMinhaLista, (state, { listaId, departamentoId }): ListaItensState => {
    const pedido = { listaId, departamentoId };
    return {
      ...state,
      data: isMesmoPedido(pedido, state.pedido) ? state.data : listaItensAdapter.removeAll(state.data),
      pedido,
      pagina: undefined,
      status: RequestStatus.LOADING,
      error: null,
    };
  }),
  on(ListaItensActions.getItensMinhaListaSuccess, (state, { itens, pagina }): ListaItensState => ({
    ...state,
    ...respondido,
    data: listaItensAdapter.setAll(itens, state.data),
    pagina,
  })),
  // Set the status LOADING only if there is a next page. After the last page no request is sent, so this status would
  // never end.
  on(ListaItensActions.nextPage, (state): ListaItensState =>
    temMais(state.pagina) ? { ...state, status: RequestStatus.LOADING } : state,
  ),
  // `addMany` would change nothing if all these products are known already, and the screen would ask for no more.
  on(ListaItensActions.nextPageSuccess, (state, { itens, pagina }): ListaItensState => ({
    ...state,
    ...respondido,
    data: listaItensAdapter.upsertMany(itens, state.data),
    pagina,
  })),
  on(ListaItensActions.getItensMinhaListaFailure, ListaItensActions.nextPageFailure, (state): ListaItensState => ({
    ...state,
    status: RequestStatus.ERROR,
  })),

  on(ListaItensActions.editItemLista, ListaItensActions.addItemLista, (state, mudanca): ListaItensState => ({
    ...state,
    porResponder: [...state.porResponder, mudanca],
  })),
  on(
    ListaItensActions.editItemListaSuccess,
    ListaItensActions.editItemListaFailure,
    (state, { mudanca }): ListaItensState => ({
      ...state,
      porResponder: state.porResponder.filter((pendente) => pendente !== mudanca),
      error: null,
    }),
  ),
  on(ListaItensActions.editItemListaSuccess, (state, { produto, mudanca }): ListaItensState => {
    if (mudanca.listaId !== state.pedido?.listaId) return state;
    if (produto.quantidade) return { ...state, data: listaItensAdapter.upsertOne(produto, state.data) };
    const { pagina } = state;
    return {
      ...state,
      data: listaItensAdapter.removeOne(produto.produto_id, state.data),
      // The first product of the next page has moved up to the current page, because a product was removed. So
      // `nextPage` must read the current page again.
      pagina: pagina && temMais(pagina) ? { ...pagina, page: Math.max(pagina.page - 1, 0) } : pagina,
    };
  }),

  on(
    ListaItensActions.getItensMinhaListaFailure,
    ListaItensActions.nextPageFailure,
    ListaItensActions.editItemListaFailure,
    ListaItensActions.addItensListaCarrinhoFailure,
    (state, { error }): ListaItensState => ({ ...state, error: error.error }),
  ),
);
