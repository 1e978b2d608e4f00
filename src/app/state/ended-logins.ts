import { inject } from '@angular/core';
import { createFeatureSelector, Store } from '@ngrx/store';
import { skip } from 'rxjs';

export const endedLoginsFeatureKey = 'ended_logins';

/**
 * Gives the number of logouts a place in the state. `logoutMetaReducer` raises the number, so this reducer handles no
 * action.
 */
export const endedLoginsReducer = (ended: unknown = 0): number => Number(ended);

/**
 * The number of logouts since the app has started. A login while another customer is still logged in counts as a
 * logout.
 */
export const selectEndedLogins = createFeatureSelector<number>(endedLoginsFeatureKey);

/** Emits at each logout, before any effect gets the action. Must be called in a field initialiser or constructor. */
export const endedLogins = () => inject(Store).select(selectEndedLogins).pipe(skip(1));
