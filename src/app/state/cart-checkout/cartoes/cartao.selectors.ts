/*
 * Derives from the card state the values that the facade offers.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { cartaoAdapter, cartaoFeatureKey, type CartaoState } from '@app/state/cart-checkout/cartoes/cartao.reducer';

const { selectAll } = cartaoAdapter.getSelectors();

class CartaoSelectors extends BaseSelectors<CartaoState> {
  readonly getCartoes = this.select(({ data }) => selectAll(data));
  /**
   * A failed read leaves earlier cards in the state, so this is true only if there are none to
   * show.
   */
  readonly isNaoLidos = this.select(({ data, naoLidos }) => naoLidos && !data.ids.length);
  readonly getCartaoSelecionadoId = this.select(({ cartaoSelecionadoId }) => cartaoSelecionadoId);
}

export const cartaoSelectors = new CartaoSelectors(cartaoFeatureKey);
