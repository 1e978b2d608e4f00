import { type Actions, ofType } from '@ngrx/effects';
import { type MonoTypeOperatorFunction, startWith, switchMap } from 'rxjs';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** For reads that are repeated by themselves: the former customer's request is neither answered nor repeated. */
export const forgetAtLogout =
  <Value>(actions$: Actions): MonoTypeOperatorFunction<Value> =>
  (reads$) =>
    actions$.pipe(
      ofType(ClienteActions.logoutSuccess),
      startWith(null),
      switchMap(() => reads$),
    );
