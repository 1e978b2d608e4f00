import { createAction, props } from '@ngrx/store';
import { type CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { type OQueFalta } from '@app/state/cart-checkout/selecao-cd/o-que-falta';

// These actions belong to features that load with their pages. Defined there, they would make the start load those too.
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

/** An action that can put the first product into a cart. `escolhida`: the customer has just chosen a store for it. */
export type Mudanca = ReturnType<
  | typeof CarrinhoItensActions.setItemCarrinho
  | typeof CarrinhoItensActions.setListaItensCarrinho
  | typeof repetirCompra
  | typeof addItensListaCarrinho
  | typeof comprarIngredientes
>;

/** Changes that wait until the customer has chosen a store or logged in. */
export interface Retidas {
  /** By `chaveDe`. */
  mudancas: Readonly<Record<string, Mudanca>>;
  falta: OQueFalta;
  /** Where the customer was when the choice opened. */
  origem: string;
  /** How often the choice has opened for these changes. */
  aberturas: number;
}

/** Of two changes with the same key only the later one counts. */
export const chaveDe = (mudanca: Mudanca): string => {
  if ('compraId' in mudanca) return `compra ${mudanca.compraId}`;
  if ('listaId' in mudanca) return `${mudanca.type} ${mudanca.listaId}`;
  return `produtos ${[mudanca.payload].flat().map(({ mercadoria_id }) => mercadoria_id)}`;
};
