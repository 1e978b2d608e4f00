/*
 * Holds the last loaded `filial` together with the status and error of its request. Only a success
 * replaces `data`; a new request or a failure keeps the earlier `filial` readable.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type Filial } from '@app/core/models/filial';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';

export const filialFeatureKey = 'filial';

export type FilialState = BaseState<Filial | null, ApiErrorBody | string | null>;

/**
 * `data` stays null until the first success, which is what `filial$` in the facade waits for.
 */
export const initialFilialState: FilialState = { data: null, status: RequestStatus.PENDING, error: null };

/**
 * On failure only the inner `error` is stored; the HTTP status stays in the action, where
 * `registrarFalha$` reads it.
 */
export const filialReducer = createReducer(
  initialFilialState,
  on(FilialActions.getFilialPorLumetraFilialId, (state): FilialState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(FilialActions.getFilialPorLumetraFilialIdSuccess, (_, { filial }): FilialState => ({
    data: filial,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(FilialActions.getFilialPorLumetraFilialIdFailure, (state, { error }): FilialState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
