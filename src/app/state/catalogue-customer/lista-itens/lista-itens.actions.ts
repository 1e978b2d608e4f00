import { createAction, props } from '@ngrx/store';
import { type ApiError, type Paginator } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ListaItem } from '@app/core/models/lista-item';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { addItensListaCarrinho } from '@app/state/cart-checkout/selecao-cd/mudancas';

export const ListaItensActions = {
  /** Of all departments, unless one is given. */
  getItensMinhaLista: createAction(
    '[Lista Itens/Page] Get Intens Lista',
    props<{ listaId: number; departamentoId?: number | undefined }>(),
  ),
  getItensMinhaListaSuccess: createAction(
    '[ListaItens/API] Get Intens Lista Success',
    props<{ itens: ListaItem[]; pagina?: Paginator | undefined }>(),
  ),
  getItensMinhaListaFailure: createAction('[ListaItens/API] Get Intens Lista Failure', props<{ error: ApiError }>()),

  nextPage: createAction(
    '[Lista Itens/Page] Proxima pagina Itens Minha Lista',
    props<{ listaId: number; departamentoId?: number | undefined }>(),
  ),
  nextPageSuccess: createAction(
    '[Lista Itens/Page] Proxima pagina Itens Minha Lista Success',
    props<{ itens: ListaItem[]; pagina?: Paginator | undefined }>(),
  ),
  nextPageFailure: createAction(
    '[ListaItens/API] Get Proxima pagina Itens Lista Failure',
    props<{ error: ApiError }>(),
  ),

  /** Sets a quantity; 0 takes the product off the list, whose id may be the text of an address. */
  editItemLista: createAction(
    '[ListaItens/API] editar item da lista',
    props<{ produto_id: number; quantidade: number; listaId: number | string; showMessage: boolean }>(),
  ),
  /** Puts a product on the list. Where it is there already, it keeps its quantity. */
  addItemLista: createAction(
    '[ListaItens/API] adicionar item na lista',
    props<{ produto_id: number; listaId: number }>(),
  ),
  /** Answers both. */
  editItemListaSuccess: createAction(
    '[ListaItens/API] editar item da lista success',
    props<{ produto: ListaItem; listaId: number | string; showMessage: boolean }>(),
  ),
  /** Follows the success of a quantity 0. */
  deleteItemListaSuccess: createAction(
    '[ListaItens/API] deletar item da lista success',
    props<{ produto_id: number; listaId: number | string }>(),
  ),
  editItemListaFailure: createAction(
    '[ListaItens/API] editar item da lista failure',
    props<{ error: ApiError; produto_id: number; listaId: number | string }>(),
  ),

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

  resetItensMinhaLista: createAction('[Lista Itens/Page] Reset Itens Minha Lista'),
};
