import { type ActionReducer, type ActionReducerMap, combineReducers } from '@ngrx/store';
import { mapValues } from 'es-toolkit';
import { RequestStatus } from '@app/state/base/request-status';

/** An exception in a reducer would stop all of the state. Here only its own feature misses the action, and shows an error. */
const survive =
  <State>(reducer: ActionReducer<State>): ActionReducer<State> =>
  (state, action) => {
    try {
      return reducer(state, action);
    } catch (fault) {
      if (state === undefined) throw fault;
      console.error(fault);
      return typeof state === 'object' && state && 'status' in state
        ? { ...state, status: RequestStatus.ERROR }
        : state;
    }
  };

/** Combines the features' reducers, also of those registered later. */
export const survivingReducers = <State>(reducers: ActionReducerMap<State>): ActionReducer<State> =>
  combineReducers(mapValues(reducers as object, survive) as ActionReducerMap<State>);
