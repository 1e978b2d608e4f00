import { createSelector } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { valorDoDesconto } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { descontoFeatureKey, type DescontoState } from '@app/state/cart-checkout/descontos/desconto.reducer';

class DescontoSelectors extends BaseSelectors<DescontoState> {
  /**
   * True while the discounts are read or a promotion code is checked. In this time the customer can't pay, because the
   * total may change.
   */
  override readonly isLoading = this.select(
    ({ status, validandoCodigo }) => status === RequestStatus.LOADING || validandoCodigo,
  );

  readonly getDescontos = createSelector(this.getData, (descontos) =>
    descontos.map((desconto) => ({ ...desconto, valor: valorDoDesconto(desconto) })),
  );

  readonly getTotalDesconto = createSelector(this.getData, (descontos) => sumBy(descontos, valorDoDesconto));
  readonly getCodigoPromocional = this.select(({ codigoPromocional }) => codigoPromocional);
}

export const descontoSelectors = new DescontoSelectors(descontoFeatureKey);
