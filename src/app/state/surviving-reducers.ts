import { type ActionReducer, type ActionReducerMap, combineReducers } from '@ngrx/store';
import { mapValues } from 'es-toolkit';
import { RequestStatus } from '@app/state/base/request-status';

/**
 * Catches an exception in a feature's reducer, because it would stop the whole state. Only this feature then misses the
 * action, and its status becomes ERROR.
 */
const survive =
  <State>(reducer: ActionReducer<State>): ActionReducer<State> =>
  (state, action) => {
    try {
      return reducer(state, action);
    } catch (fault) {
      if (state === undefined) throw fault;
      // Browser tests fail if the console shows an error that begins with this word.
      console.error('ERROR', fault);
      return typeof state === 'object' && state && 'status' in state
        ? { ...state, status: RequestStatus.ERROR }
        : state;
    }
  };

/** Combines the reducers of all features, including features that are registered later. */
export const survivingReducers = <State>(reducers: ActionReducerMap<State>): ActionReducer<State> =>
  combineReducers(mapValues(reducers as object, survive) as ActionReducerMap<State>);
