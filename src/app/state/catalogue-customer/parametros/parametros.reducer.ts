import { type Parametros } from '@app/core/models/parametros';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const parametrosFeatureKey = 'parametros';

export interface ParametrosState extends BaseState<Parametros | null, null> {
  /** Online payments that have failed so far. */
  tentativasRealizadas: number | null;
}

export const initialParametrosState: ParametrosState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
  tentativasRealizadas: null,
};
