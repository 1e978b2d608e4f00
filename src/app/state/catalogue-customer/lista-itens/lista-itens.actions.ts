/*
 * Defines the actions for the products of shopping lists: reading the first page, reading further
 * pages, changing one product, and adding a whole list to the cart. Each request ends in a success
 * or a failure action. The two kinds of change share one pair of answers, which carry the original
 * action back as `mudanca`, so that the reducer can tell which change has been answered.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError, type Paginator } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ListaItem } from '@app/core/models/lista-item';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { addItensListaCarrinho } from '@app/state/cart-checkout/selecao-cd/mudancas';

/** Which products of a shopping list to load: those of one department or, without `departamentoId`, all. */
export interface PedidoDeItens {
  /**
   * The reducer compares both fields with the previous request. If either differs, it removes the
   * old products at once.
   */
  listaId: number;
  departamentoId?: number | undefined;
}

/** A change of one product on a shopping list. */
export interface MudancaDaLista {
  /**
   * The reducer finds an answered change by object identity, not by these ids. Two equal changes
   * of the same product therefore count as two, and an answer must carry the very action that was
   * dispatched.
   */
  listaId: number;
  produto_id: number;
  /** Absent for `addItemLista`, which keeps the quantity of a product that is on the list already. */
  quantidade?: number;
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
  /** `mudanca` is the action that has succeeded: `editItemLista` or `addItemLista`. */
  editItemListaSuccess: createAction(
    '[ListaItens/API] editar item da lista success',
    props<{ mudanca: MudancaDaLista; produto: ListaItem; showMessage: boolean }>(),
  ),
  editItemListaFailure: createAction(
    '[ListaItens/API] editar item da lista failure',
    props<{ mudanca: MudancaDaLista; error: ApiError }>(),
  ),

  addItensListaCarrinho,
  addItensListaCarrinhoSuccess: createAction(
    '[Lista/Page] Adicionar itens da lista no carrinho Success',
    props<{
      /**
       * If this is undefined, the effect leaves the cart in the store as it is.
       */
      carrinho: Carrinho | undefined;
      itensAtualizados: ItemCarrinho[];
      /**
       * If this isn't empty, the effect opens the substitution of products instead of offering to
       * finish the purchase.
       */
      itensNaoAtualizados: ItemNaoAtualizado[];
    }>(),
  ),
  addItensListaCarrinhoFailure: createAction(
    '[Lista/Page] Adicionar itens da lista no carrinho Failure',
    props<{ error: ApiError }>(),
  ),
};
