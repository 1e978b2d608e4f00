import { createAction, props } from '@ngrx/store';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';

// Of features that come with their pages: the start needs none of their other actions.
export const repetirCompra = createAction('[Compras/Page] Repetir Compra', props<{ compraId: number }>());
export const addItensListaCarrinho = createAction(
  '[Lista/Page] Adicionar itens da lista no carrinho',
  props<{ listaId: number }>(),
);
export const comprarIngredientes = createAction(
  '[Ingredientes Receita/Page] Add Ingredientes Carrinho',
  props<{ listaId: number }>(),
);

/**
 * What may be the first thing in an empty cart. One that `EscritasEffects` sends stands in its `PELA_ESCOLHA` too, one whose
 * effects come with a page in `EXECUTORES`.
 */
export const MUDANCAS = [
  CarrinhoItensActions.setItemCarrinho,
  CarrinhoItensActions.setListaItensCarrinho,
  repetirCompra,
  addItensListaCarrinho,
  comprarIngredientes,
] as const;

/** What a change of these products is held by: the latest one counts. */
export const chaveDe = (mercadorias: number[]): string => `produtos ${mercadorias}`;
