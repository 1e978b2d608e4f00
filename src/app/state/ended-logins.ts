import { inject } from '@angular/core';
import { createFeatureSelector, Store } from '@ngrx/store';
import { skip } from 'rxjs';

export const endedLoginsFeatureKey = 'ended_logins';

/** Counted by the logout's meta-reducer alone: the state changes before any effect hears of the action. */
export const endedLoginsReducer = (ended: unknown = 0): number => Number(ended);

/** Grows with each login that ends. */
export const selectEndedLogins = createFeatureSelector<number>(endedLoginsFeatureKey);

/** Emits whenever a login has ended, before any effect hears of it. For field initialisers and constructors. */
export const endedLogins = () => inject(Store).select(selectEndedLogins).pipe(skip(1));
