import { type ApiErrorBody } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const aplicativoFeatureKey = 'aplicativo';

export type AplicativoState = BaseState<Aplicativo | null, ApiErrorBody | string | null>;

export const initialAplicativoState: AplicativoState = { data: null, status: RequestStatus.PENDING, error: null };
