import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';
import { type MudancaPendente } from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';

/** `escolhida`: the customer has just chosen a store for this change, so the app must not ask for a store again. */
interface Escolhida {
  escolhida?: boolean;
}

export const CarrinhoItensActions = {
  getItensCarrinho: createAction('[Carrinho/Page] Busca itens de carrinho de cliente'),
  getItensCarrinhoSuccess: createAction(
    '[Carrinho/API] Busca itens de carrinho de clienteSuccess',
    props<{ itens: ItemCarrinho[] }>(),
  ),
  getItensCarrinhoFailure: createAction(
    '[Carrinho/API] Busca itens de carrinho de cliente Failure',
    props<{ error: ApiError }>(),
  ),

  /** Sets the quantity of a product in the cart. Quantity 0 removes the product. */
  setItemCarrinho: createAction(
    '[Carrinho/Page] atualiza item de carrinho de cliente',
    props<MudancaPendente & Escolhida>(),
  ),
  /**
   * Dispatched when a change is sent to the store. This may be some time after `setItemCarrinho`, because earlier
   * changes are sent first.
   */
  enviarItemCarrinho: createAction(
    '[Carrinho/API] envia item de carrinho de cliente',
    props<{ payload: AtualizacaoItemCarrinho }>(),
  ),
  setItemCarrinhoSuccess: createAction(
    '[Carrinho/API] atualiza item de carrinho de clienteSuccess',
    props<{ itens: ItemCarrinho[]; payload: AtualizacaoItemCarrinho }>(),
  ),
  setItemCarrinhoFailure: createAction(
    '[Carrinho/API] atualiza item de carrinho de cliente Failure',
    props<{ error: ApiError; payload: AtualizacaoItemCarrinho }>(),
  ),

  setListaItensCarrinho: createAction(
    '[Carrinho/Page] atualiza vários itens de carrinho de cliente',
    props<{ payload: AtualizacaoVariosItens[] } & Escolhida>(),
  ),
  setListaItensCarrinhoSuccess: createAction(
    '[Carrinho/API] atualiza vários itens de carrinho de clienteSuccess',
    props<{ itens: ItemCarrinho[] }>(),
  ),
  setListaItensCarrinhoFailure: createAction(
    '[Carrinho/API] atualiza vários itens de carrinho de cliente Failure',
    props<{ error: ApiError; payload: AtualizacaoVariosItens[] }>(),
  ),

  resetItensCarrinho: createAction('[Carrinho/API] resetItensCarrinho'),
  /**
   * Updates the lines in the state after another feature has added products to the cart, e.g. a whole shopping list.
   */
  setItens: createAction('[Carrinho] Seta itens ao store', props<{ itens: ItemCarrinho[] }>()),
};
