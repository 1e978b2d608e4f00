import { BaseSelectors } from '@app/state/base/base-selectors';
import { cartaoAdapter, cartaoFeatureKey, type CartaoState } from '@app/state/cart-checkout/cartoes/cartao.reducer';

const { selectAll } = cartaoAdapter.getSelectors();

class CartaoSelectors extends BaseSelectors<CartaoState> {
  getCartoes() {
    return this.select(({ data }) => selectAll(data));
  }

  isNaoLidos() {
    return this.select(({ data, naoLidos }) => naoLidos && !data.ids.length);
  }

  getCartaoSelecionadoId() {
    return this.select(({ cartaoSelecionadoId }) => cartaoSelecionadoId);
  }
}

export const cartaoSelectors = new CartaoSelectors(cartaoFeatureKey);
