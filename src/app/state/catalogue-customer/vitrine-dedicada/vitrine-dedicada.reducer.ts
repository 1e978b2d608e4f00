/*
 * Keeps the list of showcases and the progress of its request. An empty list alone says little: it
 * can mean not yet requested, failed or really empty, and `status` tells these apart.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type VitrineDedicada } from '@app/core/models/vitrine-dedicada';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { VitrineDedicadaActions } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.actions';

export const vitrineDedicadaFeatureKey = 'vitrine-dedicada';

export type VitrineDedicadaState = BaseState<{ vitrines: VitrineDedicada[] }, ApiErrorBody | string | null>;

/**
 * Starts with an empty list instead of null, so readers can go through `vitrines` at any time.
 */
export const initialVitrineDedicadaState: VitrineDedicadaState = {
  data: { vitrines: [] },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * A new request keeps the old list visible while it loads. A failure empties it, so no earlier
 * showcases remain beside an error. `error.error` takes the inner error out of the `ApiError`.
 */
export const vitrineDedicadaReducer = createReducer(
  initialVitrineDedicadaState,
  on(VitrineDedicadaActions.getVitrines, (state): VitrineDedicadaState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(VitrineDedicadaActions.getVitrinesSuccess, (_, { vitrines }): VitrineDedicadaState => ({
    data: { vitrines },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(VitrineDedicadaActions.getVitrinesFailure, (_, { error }): VitrineDedicadaState => ({
    data: { vitrines: [] },
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
