import { inject } from '@angular/core';
import { createFeatureSelector, Store } from '@ngrx/store';
import { skip } from 'rxjs';

export const endedLoginsFeatureKey = 'ended_logins';

/** The counter is raised by `logoutMetaReducer`, not here: so it changes before any effect gets the action. */
export const endedLoginsReducer = (ended: unknown = 0): number => Number(ended);

/** The number of logins that have ended since the start. */
export const selectEndedLogins = createFeatureSelector<number>(endedLoginsFeatureKey);

/** Emits when a login ends, before any effect gets the action. Call it in a field initialiser or constructor. */
export const endedLogins = () => inject(Store).select(selectEndedLogins).pipe(skip(1));
