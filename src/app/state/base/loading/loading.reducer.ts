/*
 * Keeps the overlay's state: showing it stores the text with status LOADING, and hiding it
 * restores the initial state, so no old text remains.
 */
import { createReducer, on } from '@ngrx/store';
import { type BaseState } from '@app/state/base/base-state';
import { LoadingActions } from '@app/state/base/loading/loading.actions';
import { RequestStatus } from '@app/state/base/request-status';

export const loadingFeatureKey = 'loading';

export type LoadingState = BaseState<{ textLoading?: string }>;

export const initialLoadingState: LoadingState = { data: {}, status: RequestStatus.PENDING, error: null };

/**
 * Calls aren't counted: a second `setLoading` replaces the first text, and one `disableLoading`
 * ends both.
 */
export const loadingReducer = createReducer(
  initialLoadingState,
  on(LoadingActions.setLoading, (_, { textLoading }): LoadingState => ({
    data: { textLoading },
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(LoadingActions.disableLoading, () => initialLoadingState),
);
