import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { agruparItens } from '@app/state/cart-checkout/carrinho-itens/agrupar-itens';
import { carrinhoFeatureKey, type CarrinhoState } from '@app/state/cart-checkout/carrinho/carrinho.reducer';

class CarrinhoSelectors extends BaseSelectors<CarrinhoState> {
  isConhecido() {
    return this.select(({ conhecido }) => conhecido);
  }

  getLido() {
    return this.select(({ conhecido, data, status }) => (conhecido && status !== RequestStatus.LOADING ? data : null));
  }

  getComparacao() {
    return this.select(({ comparacao }) => comparacao);
  }

  getAnonimo() {
    return this.select(({ anonimo }) => anonimo);
  }

  getItensCarrinhoAntigo() {
    return this.select(({ itensCarrinhoAntigo }) => agruparItens(itensCarrinhoAntigo ?? []));
  }

  getCarrinhoEmOutroCD() {
    return this.select(({ carrinhoEmOutroCD }) => carrinhoEmOutroCD);
  }
}

export const carrinhoSelectors = new CarrinhoSelectors(carrinhoFeatureKey);
