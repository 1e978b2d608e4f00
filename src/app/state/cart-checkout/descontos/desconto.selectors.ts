import { createSelector } from '@ngrx/store';
import { sumBy } from 'es-toolkit';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { valorDoDesconto } from '@app/state/cart-checkout/descontos/codigo-promocional';
import {
  descontoAdapter,
  descontoFeatureKey,
  type DescontoState,
} from '@app/state/cart-checkout/descontos/desconto.reducer';

const { selectAll } = descontoAdapter.getSelectors();

class DescontoSelectors extends BaseSelectors<DescontoState> {
  getDescontos() {
    return this.select(({ data }) =>
      selectAll(data.descontos).map((desconto) => ({ ...desconto, valor: valorDoDesconto(desconto) })),
    );
  }

  getTotalDesconto() {
    return createSelector(this.getDescontos(), (descontos) => sumBy(descontos, ({ valor }) => valor));
  }

  getCodigoPromocional() {
    return this.select(({ data }) => data.codigoPromocional);
  }

  isNaoLidos() {
    return this.select(({ naoLidos }) => naoLidos);
  }

  isValidandoCodigo() {
    return this.select(({ validandoCodigo }) => validandoCodigo);
  }
}

export const descontoSelectors = new DescontoSelectors(descontoFeatureKey);
