import { type ApiErrorBody } from '@app/core/models/api';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado } from '@app/core/models/substituicao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const ingredientesReceitaFeatureKey = 'ingredientes-receita';

/** What the last purchase of ingredients put into the cart, and what it could not. */
export interface IngredientesReceitaData {
  itensAtualizado: ItemCarrinho[];
  itensNaoAtualizados: ItemNaoAtualizado[];
}

export type IngredientesReceitaState = BaseState<IngredientesReceitaData | null, ApiErrorBody | null>;

export const initialIngredientesReceitaState: IngredientesReceitaState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
};
