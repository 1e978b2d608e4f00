import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  termosDeUsoFeatureKey,
  type TermosDeUsoState,
} from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.reducer';

class TermosDeUsoSelectors extends BaseSelectors<TermosDeUsoState> {
  getAprovacaoPendente() {
    return this.select(({ aprovacaoPendente }) => aprovacaoPendente);
  }
}

export const termosDeUsoSelectors = new TermosDeUsoSelectors(termosDeUsoFeatureKey);
