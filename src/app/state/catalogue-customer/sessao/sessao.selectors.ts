/*
 * Reads the session id out of the session's slice of the store, and gives undefined while that
 * slice has no data.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { sessaoFeatureKey, type SessaoState } from '@app/state/catalogue-customer/sessao/sessao.reducer';

class SessaoSelectors extends BaseSelectors<SessaoState> {
  readonly getSessaoId = this.select(({ data }) => data?.sessaoId);
}

export const sessaoSelectors = new SessaoSelectors(sessaoFeatureKey);
