import { BaseSelectors } from '@app/state/base/base-selectors';
import { cepFeatureKey, type CepState } from '@app/state/cart-checkout/cep/cep.reducer';

class CepSelectors extends BaseSelectors<CepState> {
  cep() {
    return this.select(({ data }) => data.cep);
  }

  solicitacaoDeCepEnviada() {
    return this.select(({ data }) => data.solicitacaoDeCepEnviada);
  }
}

export const cepSelectors = new CepSelectors(cepFeatureKey);
