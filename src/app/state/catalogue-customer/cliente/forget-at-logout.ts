import { type Actions, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/**
 * For reads that are repeated by themselves: the former customer's request is neither answered nor repeated. Other
 * actions may end it too.
 */
export const forgetAtLogout =
  <Value>(actions$: Actions, ...endings: ActionCreator[]): MonoTypeOperatorFunction<Value> =>
  (reads$) =>
    actions$.pipe(
      ofType(ClienteActions.logoutSuccess, ...endings),
      startWith(null),
      switchMap(() => reads$),
    );
