import { type Actions, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';

/** Cancels running reads, and their retries, when one of the actions `endings` occurs. */
export const forgetAt =
  <Value>(actions$: Actions, ...endings: ActionCreator[]): MonoTypeOperatorFunction<Value> =>
  (reads$) =>
    actions$.pipe(
      ofType(...endings),
      startWith(null),
      switchMap(() => reads$),
    );
