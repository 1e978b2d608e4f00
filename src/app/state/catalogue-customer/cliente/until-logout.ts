import { type Actions, ofType } from '@ngrx/effects';
import { type MonoTypeOperatorFunction, takeUntil } from 'rxjs';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** Drops a read in flight at the logout: a late answer would bring the former customer's records back. */
export const untilLogout = <Value>(actions$: Actions): MonoTypeOperatorFunction<Value> =>
  takeUntil(actions$.pipe(ofType(ClienteActions.logoutSuccess)));
