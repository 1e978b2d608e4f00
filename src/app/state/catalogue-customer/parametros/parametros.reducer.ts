import { createReducer, on } from '@ngrx/store';
import { type Parametros } from '@app/core/models/parametros';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';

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

export const parametrosReducer = createReducer(
  initialParametrosState,
  on(ParametrosActions.loadParametrosSuccess, (state, { parametros }): ParametrosState => ({
    ...state,
    data: parametros,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ParametrosActions.setTentativasRealizadas, (state, { tentativas }): ParametrosState => ({
    ...state,
    tentativasRealizadas: tentativas,
  })),
);
