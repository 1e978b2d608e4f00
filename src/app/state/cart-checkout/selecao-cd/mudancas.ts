import { createAction, props } from '@ngrx/store';
import { type CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { type OQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';

// These three actions belong to features that are loaded only with their pages. Importing the actions from those
// features would load the features when the app starts.
export const repetirCompra = createAction(
  '[Compras/Page] Repetir Compra',
  props<{ compraId: number; escolhida?: boolean }>(),
);
export const addItensListaCarrinho = createAction(
  '[Lista/Page] Adicionar itens da lista no carrinho',
  props<{ listaId: number; escolhida?: boolean }>(),
);
export const comprarIngredientes = createAction(
  '[Ingredientes Receita/Page] Add Ingredientes Carrinho',
  props<{ listaId: number; escolhida?: boolean }>(),
);

/**
 * An action that can add the first product to an empty cart. `escolhida`: the customer has just chosen a store for it.
 */
export type Mudanca = ReturnType<
  | typeof CarrinhoItensActions.setItemCarrinho
  | typeof CarrinhoItensActions.setListaItensCarrinho
  | typeof repetirCompra
  | typeof addItensListaCarrinho
  | typeof comprarIngredientes
>;

/** Changes of the cart that wait until the customer has chosen a store or logged in. */
export interface Retidas {
  /** The keys come from `chaveDe`. */
  mudancas: Readonly<Record<string, Mudanca>>;
  falta: OQueFalta;
  /** The URL of the page on which the choice of a store opened: the customer returns there. */
  origem: string;
  /** How often the choice of a store has opened for these changes. */
  aberturas: number;
}

/** Changes that add the same purchase, list or products have the same key: the latest one replaces the others. */
export const chaveDe = (mudanca: Mudanca): string => {
  if ('compraId' in mudanca) return `compra ${mudanca.compraId}`;
  if ('listaId' in mudanca) return `${mudanca.type} ${mudanca.listaId}`;
  return `produtos ${[mudanca.payload].flat().map(({ mercadoria_id }) => mercadoria_id)}`;
};
