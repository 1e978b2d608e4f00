import { createFeatureSelector, createSelector } from '@ngrx/store';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import {
  initialSelecaoCdState,
  selecaoCdFeatureKey,
  type SelecaoCdState,
} from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

class SelecaoCdSelectors {
  /** Some tests and pages don't register this feature: it then counts as untouched. */
  readonly estado = createSelector(
    createFeatureSelector<SelecaoCdState | undefined>(selecaoCdFeatureKey),
    (state) => state ?? initialSelecaoCdState,
  );
  readonly origem = createSelector(this.estado, ({ retidas }) => retidas?.origem ?? null);

  /** No product ties the customer to the selected store: neither in a cart, as far as is known, nor about to be. */
  readonly semProdutos = createSelector(
    this.estado,
    carrinhoSelectors.getData(),
    carrinhoSelectors.getComparacao(),
    carrinhoItensSelectors.getMudancas(),
    ({ retidas }, carrinho, comparacao, mudancas) =>
      !carrinho?.quantidade && comparacao === 'feita' && !retidas && !Object.keys(mudancas).length,
  );
}

export const selecaoCdSelectors = new SelecaoCdSelectors();
