import { BaseSelectors } from '@app/state/base/base-selectors';
import { sessaoFeatureKey, type SessaoState } from '@app/state/catalogue-customer/sessao/sessao.reducer';

class SessaoSelectors extends BaseSelectors<SessaoState> {
  getSessaoId() {
    return this.select(({ data }) => data?.sessaoId);
  }
}

export const sessaoSelectors = new SessaoSelectors(sessaoFeatureKey);
