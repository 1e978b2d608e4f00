import { inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { filter, tap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';

interface Recusa {
  error: ApiError;
}

/** The effect that tells the customer of a failure, unless that is done, or a dialog of its own does it. */
export const mostrarRecusa = <Falhou extends Recusa>(
  failure: ActionCreator<string, (props: Falhou) => Falhou>,
  temDialogo: (falhou: Falhou) => boolean = () => false,
) => {
  const actions$ = inject(Actions);
  const recusaService = inject(RecusaService);
  return createEffect(
    () =>
      actions$.pipe(
        ofType(failure),
        filter((falhou) => !temDialogo(falhou)),
        tap(({ error }) => recusaService.mostrar(error)),
      ),
    { dispatch: false },
  );
};
