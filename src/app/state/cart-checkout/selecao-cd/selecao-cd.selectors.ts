import { createFeatureSelector, createSelector } from '@ngrx/store';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { chaveDe } from '@app/state/cart-checkout/selecao-cd/mudancas';
import {
  initialSelecaoCdState,
  selecaoCdFeatureKey,
  type SelecaoCdState,
} from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

/** Other features read these in tests and pages that don't register this one: it then counts as untouched. */
class SelecaoCdSelectors {
  readonly estado = createSelector(
    createFeatureSelector<SelecaoCdState | undefined>(selecaoCdFeatureKey),
    (state) => state ?? initialSelecaoCdState,
  );
  readonly permitirAtualizarItemCarrinho = createSelector(
    this.estado,
    ({ permitirAtualizarItemCarrinho }) => permitirAtualizarItemCarrinho,
  );
  readonly origem = createSelector(this.estado, ({ origem }) => origem);
  readonly jaDeixada = createSelector(this.estado, ({ desistiu }) => desistiu !== null);

  /** A change of this product waits for the choice. */
  isRetido(mercadoriaId: number) {
    return createSelector(this.estado, ({ retidas }) => chaveDe([mercadoriaId]) in retidas);
  }

  /** No product ties the customer to the store that is selected: neither in a cart, as far as is known, nor on its way. */
  readonly isLivre = createSelector(
    this.estado,
    carrinhoSelectors.getData(),
    carrinhoSelectors.isComparado(),
    carrinhoItensSelectors.isTudoRespondido(),
    carrinhoItensSelectors.getItemPendenteCarrinho(),
    ({ retidas }, carrinho, comparado, tudoRespondido, pendentes) =>
      !carrinho?.quantidade && comparado && tudoRespondido && !pendentes.length && !Object.keys(retidas).length,
  );
}

export const selecaoCdSelectors = new SelecaoCdSelectors();
