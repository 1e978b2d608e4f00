import { type Actions, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';

/** For reads that are repeated by themselves: after any of the endings they are neither answered nor repeated. */
export const forgetAt =
  <Value>(actions$: Actions, ...endings: ActionCreator[]): MonoTypeOperatorFunction<Value> =>
  (reads$) =>
    actions$.pipe(
      ofType(...endings),
      startWith(null),
      switchMap(() => reads$),
    );
