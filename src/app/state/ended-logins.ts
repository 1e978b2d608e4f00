import { inject } from '@angular/core';
import { createFeatureSelector, Store } from '@ngrx/store';
import { skip } from 'rxjs';

export const endedLoginsFeatureKey = 'ended_logins';

/** Returns the counter unchanged: `logoutMetaReducer` raises it. */
export const endedLoginsReducer = (ended: unknown = 0): number => Number(ended);

/**
 * The number of logouts since the app has started. If another customer logs in without a logout before, this counts,
 * too.
 */
export const selectEndedLogins = createFeatureSelector<number>(endedLoginsFeatureKey);

/** Emits at each logout, before any effect gets the action. Call it in a field initialiser or constructor. */
export const endedLogins = () => inject(Store).select(selectEndedLogins).pipe(skip(1));
