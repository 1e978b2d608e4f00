import { type ApiErrorBody } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const filialFeatureKey = 'filial';

export type FilialState = BaseState<Filial | null, ApiErrorBody | string | null>;

export const initialFilialState: FilialState = { data: null, status: RequestStatus.PENDING, error: null };
