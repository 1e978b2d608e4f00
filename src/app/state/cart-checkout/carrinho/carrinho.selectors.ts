/*
 * Reads the cart's part of the store for its facades, mostly one field per selector as it stands.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { agruparItens } from '@app/state/cart-checkout/carrinho-itens/agrupar-itens';
import { carrinhoFeatureKey, type CarrinhoState } from '@app/state/cart-checkout/carrinho/carrinho.reducer';

class CarrinhoSelectors extends BaseSelectors<CarrinhoState> {
  readonly isConhecido = this.select(({ conhecido }) => conhecido);

  /**
   * Null while the cart is unknown or being read again, because `data` may then be out of date. It
   * is also null if a known cart doesn't exist.
   */
  readonly getLido = this.select(({ conhecido, data, status }) =>
    conhecido && status !== RequestStatus.LOADING ? data : null,
  );

  readonly getEnviaGa4 = this.select(({ enviaGa4 }) => enviaGa4);
  readonly getComparacao = this.select(({ comparacao }) => comparacao);
  readonly getAnonimo = this.select(({ anonimo }) => anonimo);
  /**
   * Null becomes an empty list, so subscribers can't tell the two apart.
   */
  readonly getItensCarrinhoAntigo = this.select(({ itensCarrinhoAntigo }) => agruparItens(itensCarrinhoAntigo ?? []));
  readonly getCarrinhoEmOutroCD = this.select(({ carrinhoEmOutroCD }) => carrinhoEmOutroCD);
}

export const carrinhoSelectors = new CarrinhoSelectors(carrinhoFeatureKey);
