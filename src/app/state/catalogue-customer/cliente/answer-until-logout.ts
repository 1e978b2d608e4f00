import { type Actions, ofType } from '@ngrx/effects';
import { filter, map, type MonoTypeOperatorFunction, startWith, withLatestFrom } from 'rxjs';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';

/** For writes: they go on after the logout, but a late answer is nobody's any more. */
export const answerUntilLogout =
  <Value>(actions$: Actions): MonoTypeOperatorFunction<Value> =>
  (write$) =>
    write$.pipe(
      withLatestFrom(
        actions$.pipe(
          ofType(ClienteActions.logoutSuccess),
          map(() => true),
          startWith(false),
        ),
      ),
      filter(([, hasLeft]) => !hasLeft),
      map(([answer]) => answer),
    );
