import { createSelector } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { valorDoDesconto } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { descontoFeatureKey, type DescontoState } from '@app/state/cart-checkout/descontos/desconto.reducer';

class DescontoSelectors extends BaseSelectors<DescontoState> {
  /** True also while a promotion code is being checked: the customer can't pay then, because the total may change. */
  override isLoading() {
    return this.select(({ status, validandoCodigo }) => status === RequestStatus.LOADING || validandoCodigo);
  }

  getDescontos() {
    return createSelector(this.getData(), (descontos) =>
      descontos.map((desconto) => ({ ...desconto, valor: valorDoDesconto(desconto) })),
    );
  }

  getTotalDesconto() {
    return createSelector(this.getData(), (descontos) => sumBy(descontos, valorDoDesconto));
  }

  getCodigoPromocional() {
    return this.select(({ codigoPromocional }) => codigoPromocional);
  }
}

export const descontoSelectors = new DescontoSelectors(descontoFeatureKey);
