import { createFeatureSelector } from '@ngrx/store';

export const endedLoginsFeatureKey = 'ended_logins';

/** Counted by the logout's meta-reducer alone: the state changes before any effect hears of the action. */
export const endedLoginsReducer = (ended: unknown = 0): number => Number(ended);

/** Grows with each login that ends. */
export const selectEndedLogins = createFeatureSelector<number>(endedLoginsFeatureKey);
