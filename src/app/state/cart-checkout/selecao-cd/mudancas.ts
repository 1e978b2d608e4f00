import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { IngredientesReceitaActions } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.actions';
import { ListaItensActions } from '@app/state/catalogue-customer/lista-itens/lista-itens.actions';

/**
 * What may be the first thing in an empty cart. One that `EscritasEffects` sends stands in its `PELA_ESCOLHA` too, one whose
 * effects come with a page in `EXECUTORES`.
 */
export const MUDANCAS = [
  CarrinhoItensActions.setItemCarrinho,
  CarrinhoItensActions.setListaItensCarrinho,
  CompraActions.repetirCompra,
  ListaItensActions.addItensListaCarrinho,
  IngredientesReceitaActions.comprarIngredientes,
] as const;

/** What a change of these products is held by: the latest one counts. */
export const chaveDe = (mercadorias: number[]): string => `produtos ${mercadorias}`;
