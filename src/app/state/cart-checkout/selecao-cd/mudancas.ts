import { createAction, props } from '@ngrx/store';
import { type CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { type OQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';

// These actions are defined here, and not in the features that handle them: importing those features would load them
// when the app starts.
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
 * A change of the cart that may have to wait until the customer has chosen a store or logged in. `escolhida` is true if
 * the customer doesn't have to choose a store any more.
 */
export type MudancaDoCarrinho = ReturnType<
  | typeof CarrinhoItensActions.setItemCarrinho
  | typeof CarrinhoItensActions.setListaItensCarrinho
  | typeof repetirCompra
  | typeof addItensListaCarrinho
  | typeof comprarIngredientes
>;

/** Changes of the cart that wait until the customer has chosen a store or logged in. */
export interface Retidas {
  /** The waiting changes. A new change of a product replaces the older change of this product. */
  mudancas: Readonly<Record<string, MudancaDoCarrinho>>;
  falta: OQueFalta;
  /** The URL of the page from which the choice of a store was opened. The customer returns to that page. */
  origem: string;
  /**
   * How often the app has opened the choice of a store for these changes. The count keeps the app from opening the
   * choice again and again.
   */
  aberturas: number;
}

/**
 * Returns the same key for changes that add the same purchase, list or products: the later change replaces the earlier
 * one.
 */
export const chaveDaMudanca = (mudanca: MudancaDoCarrinho): string => {
  if ('compraId' in mudanca) return `compra ${mudanca.compraId}`;
  if ('listaId' in mudanca) return `${mudanca.type} ${mudanca.listaId}`;
  return `produtos ${[mudanca.payload].flat().map(({ mercadoria_id }) => mercadoria_id)}`;
};
