import { createAction, props } from '@ngrx/store';
import { type ApiError, type Paginator } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ListaItem } from '@app/core/models/lista-item';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { addItensListaCarrinho } from '@app/state/cart-checkout/selecao-cd/mudancas';

/**
 * Tells which products of a shopping list to load: those of one department or, without `departamentoId`, all of them.
 */
export interface PedidoDeItens {
  listaId: number;
  departamentoId?: number | undefined;
}

export const ListaItensActions = {
  getItensMinhaLista: createAction('[Lista Itens/Page] Get Intens Lista', props<PedidoDeItens>()),
  getItensMinhaListaSuccess: createAction(
    '[ListaItens/API] Get Intens Lista Success',
    props<{ itens: ListaItem[]; pagina?: Paginator | undefined }>(),
  ),
  getItensMinhaListaFailure: createAction('[ListaItens/API] Get Intens Lista Failure', props<{ error: ApiError }>()),

  nextPage: createAction('[Lista Itens/Page] Proxima pagina Itens Minha Lista', props<PedidoDeItens>()),
  nextPageSuccess: createAction(
    '[Lista Itens/Page] Proxima pagina Itens Minha Lista Success',
    props<{ itens: ListaItem[]; pagina?: Paginator | undefined }>(),
  ),
  nextPageFailure: createAction(
    '[ListaItens/API] Get Proxima pagina Itens Lista Failure',
    props<{ error: ApiError }>(),
  ),

  editItemLista: createAction(
    '[ListaItens/API] editar item da lista',
    props<{ produto_id: number; quantidade: number; listaId: number; showMessage: boolean }>(),
  ),
  addItemLista: createAction(
    '[ListaItens/API] adicionar item na lista',
    props<{ produto_id: number; listaId: number }>(),
  ),
  /** Reports the success of `editItemLista` or of `addItemLista`. */
  editItemListaSuccess: createAction(
    '[ListaItens/API] editar item da lista success',
    props<{ produto: ListaItem; listaId: number; showMessage: boolean }>(),
  ),
  editItemListaFailure: createAction('[ListaItens/API] editar item da lista failure', props<{ error: ApiError }>()),

  addItensListaCarrinho,
  addItensListaCarrinhoSuccess: createAction(
    '[Lista/Page] Adicionar itens da lista no carrinho Success',
    props<{
      carrinho: Carrinho | undefined;
      itensAtualizados: ItemCarrinho[];
      itensNaoAtualizados: ItemNaoAtualizado[];
    }>(),
  ),
  addItensListaCarrinhoFailure: createAction(
    '[Lista/Page] Adicionar itens da lista no carrinho Failure',
    props<{ error: ApiError }>(),
  ),
};
