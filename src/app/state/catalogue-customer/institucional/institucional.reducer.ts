import { type ApiError } from '@app/core/models/api';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const institucionalFeatureKey = 'institucional';

export type InstitucionalState = BaseState<PaginaInstitucional[], ApiError | null>;

export const initialInstitucionalState: InstitucionalState = { data: [], status: RequestStatus.PENDING, error: null };
