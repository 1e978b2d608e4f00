import { type Actions, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';

/** Cancels a request, and sends it again, when one of these actions is dispatched. */
export const sendAgainAt =
  <Value>(actions$: Actions, ...creators: ActionCreator[]): MonoTypeOperatorFunction<Value> =>
  (request$) =>
    actions$.pipe(
      ofType(...creators),
      startWith(null),
      switchMap(() => request$),
    );

/**
 * For a stream that sends a request at each action: cancels running requests and their retries when one of the actions
 * `endings` is dispatched. Later actions start new requests as before.
 */
export const forgetAt = sendAgainAt;
