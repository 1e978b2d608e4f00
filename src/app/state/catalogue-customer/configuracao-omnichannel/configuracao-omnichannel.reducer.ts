import { type ApiError } from '@app/core/models/api';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const configuracaoOmnichannelFeatureKey = 'configuracao-omnichannel';

/** The error is the server's message, or the whole failure when the server sent no body. */
export type ConfiguracaoOmnichannelState = BaseState<ConfiguracaoOmnichannel[] | null, string | ApiError | null>;

export const initialConfiguracaoOmnichannelState: ConfiguracaoOmnichannelState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
};
