import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type ApiErrorBody, type Paginator } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ListaItem } from '@app/core/models/lista-item';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const listaItensFeatureKey = 'lista-itens';

export interface ListaItensState extends BaseState<EntityState<ListaItem>, ApiErrorBody | null> {
  /** Of the page received last. */
  pagina?: Paginator | undefined;
  /** What the last attempt to put the whole list into the cart did, and what it could not. */
  itensAtualizados: ItemCarrinho[];
  itensNaoAtualizados: ItemNaoAtualizado[];
}

export const listaItensAdapter = createEntityAdapter<ListaItem>({ selectId: ({ produto_id }) => produto_id });

export const initialListaItensState: ListaItensState = {
  data: listaItensAdapter.getInitialState(),
  itensAtualizados: [],
  itensNaoAtualizados: [],
  status: RequestStatus.PENDING,
  error: null,
};
