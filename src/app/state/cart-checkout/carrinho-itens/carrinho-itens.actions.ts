import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import {
  type AtualizacaoItemCarrinho,
  type AtualizacaoVariosItens,
  type ItemCarrinho,
} from '@app/core/models/item-carrinho';
import { type MudancaPendente } from '@app/state/cart-checkout/carrinho-itens/mudanca-pendente';

/** `escolhida`: the customer has just chosen a store for this change. */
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

  /** Quantity 0 takes the product out. */
  setItemCarrinho: createAction(
    '[Carrinho/Page] atualiza item de carrinho de cliente',
    props<MudancaPendente & Escolhida>(),
  ),
  /** `payload` is the change that these lines answer. */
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
  /** Lines that reached the cart in another way than by the actions above. */
  setItens: createAction('[Carrinho] Seta itens ao store', props<{ itens: ItemCarrinho[] }>()),
};
