/*
 * Adds selectors for the CEP and the request for news to the common ones, all bound to the CEP
 * feature key.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { cepFeatureKey, type CepState } from '@app/state/cart-checkout/cep/cep.reducer';

class CepSelectors extends BaseSelectors<CepState> {
  readonly cep = this.select(({ data }) => data.cep);
  readonly solicitacaoDeCepEnviada = this.select(({ data }) => data.solicitacaoDeCepEnviada);
}

export const cepSelectors = new CepSelectors(cepFeatureKey);
