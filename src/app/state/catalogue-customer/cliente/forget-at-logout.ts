import { type Actions } from '@ngrx/effects';
import { type MonoTypeOperatorFunction, pipe, repeat } from 'rxjs';
import { untilLogout } from '@app/state/catalogue-customer/cliente/until-logout';

/** For reads that are repeated by themselves: the former customer's request is neither answered nor repeated. */
export const forgetAtLogout = <Value>(actions$: Actions): MonoTypeOperatorFunction<Value> =>
  pipe(untilLogout<Value>(actions$), repeat());
