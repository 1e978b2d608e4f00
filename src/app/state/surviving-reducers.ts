import { type ActionReducer, type ActionReducerMap, combineReducers } from '@ngrx/store';
import { mapValues } from 'es-toolkit';
import { RequestStatus } from '@app/state/base/request-status';

/** A reducer that throws would end the whole store. So it costs its own feature one answer, and its loading ends. */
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

/** The store's way to join its features, also those that come later. */
export const survivingReducers = <State>(reducers: ActionReducerMap<State>): ActionReducer<State> =>
  combineReducers(mapValues(reducers as object, survive) as ActionReducerMap<State>);
