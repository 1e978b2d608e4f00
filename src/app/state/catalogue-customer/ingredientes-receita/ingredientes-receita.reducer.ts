/*
 * Holds the outcome of the last purchase of a recipe's ingredients. Each purchase starts from a
 * clean state, ends in either data or an error, and can be wiped by a reset.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';

export const ingredientesReceitaFeatureKey = 'ingredientes-receita';

/** The ingredients that were last put into the cart, and the ingredients that weren't available. */
export interface IngredientesReceitaData {
  /**
   * An empty list means that the purchase was answered but nothing went in; before an answer, the
   * whole `data` object is null.
   */
  itensAtualizado: ItemCarrinho[];
  itensNaoAtualizados: ItemNaoAtualizado[];
}

/**
 * `error` keeps the body of the server's answer, not just a message text.
 */
export type IngredientesReceitaState = BaseState<IngredientesReceitaData | null, ApiErrorBody | null>;

export const initialIngredientesReceitaState: IngredientesReceitaState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * The handlers ignore the previous state and set all three fields, so data and an error never
 * stand side by side. Keep that up when adding a field, or an old purchase will show through in a
 * new one.
 */
export const ingredientesReceitaReducer = createReducer(
  initialIngredientesReceitaState,
  on(IngredientesReceitaActions.comprarIngredientes, (): IngredientesReceitaState => ({
    data: null,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    IngredientesReceitaActions.comprarIngredientesSuccess,
    (_, { itensAtualizado, itensNaoAtualizados }): IngredientesReceitaState => ({
      data: { itensAtualizado, itensNaoAtualizados },
      status: RequestStatus.SUCCESS,
      error: null,
    }),
  ),
  on(IngredientesReceitaActions.comprarIngredientesFailure, (_, { error }): IngredientesReceitaState => ({
    data: null,
    status: RequestStatus.ERROR,
    error: error.error,
  })),
  on(IngredientesReceitaActions.resetIngredientes, () => initialIngredientesReceitaState),
);
