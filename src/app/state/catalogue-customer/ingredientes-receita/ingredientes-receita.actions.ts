/*
 * Names the steps of buying a recipe's ingredients, from the request to its outcome and the reset.
 * The starting action is defined with the cart's code and only passed on here. A success can still
 * list ingredients that weren't available, so handlers must look at both lists.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { comprarIngredientes } from '@app/state/cart-checkout/selecao-cd/mudancas';

export const IngredientesReceitaActions = {
  comprarIngredientes,
  comprarIngredientesSuccess: createAction(
    '[Ingredientes Receita/API] Add Ingredientes Carrinho Success',
    props<{
      itensAtualizado: ItemCarrinho[];
      itensNaoAtualizados: ItemNaoAtualizado[];
    }>(),
  ),
  comprarIngredientesFailure: createAction(
    '[Ingredientes Receita/API] Add Ingredientes Carrinho Failure',
    props<{ error: ApiError }>(),
  ),

  resetIngredientes: createAction('[Ingredientes Receita/Page] Reset ingredientes'),
};
