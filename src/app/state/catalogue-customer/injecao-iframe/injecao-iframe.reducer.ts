import { type ApiError } from '@app/core/models/api';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const injecaoIframeFeatureKey = 'injecao_iframe';

/** The error is the server's text, or the whole failure when no answer arrived. */
export type InjecaoIframeState = BaseState<InjecaoIframe[], string | ApiError | null>;

export const initialInjecaoIframeState: InjecaoIframeState = { data: [], status: RequestStatus.PENDING, error: null };
