import { createFeatureSelector, createSelector } from '@ngrx/store';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import {
  initialSelecaoCdState,
  selecaoCdFeatureKey,
  type SelecaoCdState,
} from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

class SelecaoCdSelectors {
  /** This feature's state, or the initial state if the feature isn't registered, as in some tests. */
  readonly estado = createSelector(
    createFeatureSelector<SelecaoCdState | undefined>(selecaoCdFeatureKey),
    (state) => state ?? initialSelecaoCdState,
  );

  readonly origem = createSelector(this.estado, ({ retidas }) => retidas?.origem ?? null);

  /** True if the cart is empty and no product waits to be added. May also be true before the cart is read. */
  readonly semProdutos = createSelector(
    this.estado,
    carrinhoSelectors.getData,
    carrinhoSelectors.getComparacao,
    carrinhoItensSelectors.getMudancas,
    ({ retidas }, carrinho, comparacao, mudancas) =>
      !carrinho?.quantidade && comparacao === 'feita' && !retidas && !Object.keys(mudancas).length,
  );
}

export const selecaoCdSelectors = new SelecaoCdSelectors();
