/*
 * Exposes the outcome of a purchase in a shape that doesn't change: readers get an object with
 * both lists even while `data` is null. Empty lists stay empty lists, because `??` replaces only
 * null and undefined.
 */
import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  ingredientesReceitaFeatureKey,
  type IngredientesReceitaState,
} from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.reducer';

class IngredientesReceitaSelectors extends BaseSelectors<IngredientesReceitaState> {
  /** `itensAtualizado` and `itensNaoAtualizados` are null until the store has answered. */
  readonly getItemsAtualizadosENaoAtualizados = createSelector(this.getData, (data) => ({
    itensAtualizado: data?.itensAtualizado ?? null,
    itensNaoAtualizados: data?.itensNaoAtualizados ?? null,
  }));
}

export const ingredientesReceitaSelectors = new IngredientesReceitaSelectors(ingredientesReceitaFeatureKey);
