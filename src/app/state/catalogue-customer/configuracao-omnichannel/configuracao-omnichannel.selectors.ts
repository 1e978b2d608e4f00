/*
 * Reads the omnichannel state through the shared base selectors, which suffice because this state
 * adds no fields of its own.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  configuracaoOmnichannelFeatureKey,
  type ConfiguracaoOmnichannelState,
} from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.reducer';

export const configuracaoOmnichannelSelectors = new BaseSelectors<ConfiguracaoOmnichannelState>(
  configuracaoOmnichannelFeatureKey,
);
