import { type Actions, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';

/**
 * Cancels running requests and their retries when one of the actions `endings` is dispatched. Later actions start new
 * requests as before. Applied to a single request, sends it again.
 */
export const forgetAt =
  <Value>(actions$: Actions, ...endings: ActionCreator[]): MonoTypeOperatorFunction<Value> =>
  (reads$) =>
    actions$.pipe(
      ofType(...endings),
      startWith(null),
      switchMap(() => reads$),
    );
