/*
 * Keeps the app's record together with the status of the latest request. The store configuration
 * has no state of its own: it is merged into the record as `store_config` and shares the record's
 * status and error. Loading and failing leave `data` as it was, so a failed configuration request
 * doesn't remove a loaded record.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { AplicativoActions } from '@app/state/catalogue-customer/aplicativo/aplicativo.actions';

export const aplicativoFeatureKey = 'aplicativo';

export type AplicativoState = BaseState<Aplicativo | null, ApiErrorBody | string | null>;

export const initialAplicativoState: AplicativoState = { data: null, status: RequestStatus.PENDING, error: null };

/**
 * If the configuration arrives while `data` is null, `data` stays null, because there is no record
 * to merge it into.
 */
export const aplicativoReducer = createReducer(
  initialAplicativoState,
  on(AplicativoActions.init, AplicativoActions.getStoreConfig, (state): AplicativoState => ({
    ...state,
    status: RequestStatus.LOADING,
  })),
  on(AplicativoActions.loadAplicativoSuccess, (state, { aplicativo }): AplicativoState => ({
    ...state,
    data: aplicativo,
    status: RequestStatus.SUCCESS,
  })),
  on(AplicativoActions.getStoreConfigSuccess, (state, { storeConfig }): AplicativoState => ({
    ...state,
    data: state.data && { ...state.data, store_config: storeConfig },
    status: RequestStatus.SUCCESS,
  })),
  on(
    AplicativoActions.loadAplicativoFailure,
    AplicativoActions.getStoreConfigFailure,
    (state, { error }): AplicativoState => ({ ...state, status: RequestStatus.ERROR, error: error.error }),
  ),
);
