/*
 * Binds the shared base selectors to the state of the injected frames; this feature needs none of
 * its own.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  injecaoIframeFeatureKey,
  type InjecaoIframeState,
} from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.reducer';

class InjecaoIframeSelectors extends BaseSelectors<InjecaoIframeState> {}

export const injecaoIframeSelectors = new InjecaoIframeSelectors(injecaoIframeFeatureKey);
