import { inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { filter, tap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { temDialogo } from '@app/core/http/tem-dialogo';
import { type ApiError } from '@app/core/models/api';

interface Recusa {
  error: ApiError;
}

/**
 * Creates an effect that shows the error of the action `failure` as a message. Shows no message if a dialog explains
 * the failure, or if `jaSabe` returns true because the customer knows about the failure already.
 */
export const mostrarRecusa = <Falhou extends Recusa>(
  failure: ActionCreator<string, (props: Falhou) => Falhou>,
  jaSabe: (falhou: Falhou) => boolean = () => false,
) => {
  const actions$ = inject(Actions);
  const recusaService = inject(RecusaService);
  return createEffect(
    () =>
      actions$.pipe(
        ofType(failure),
        filter((falhou) => !temDialogo(falhou.error) && !jaSabe(falhou)),
        tap(({ error }) => recusaService.mostrar(error)),
      ),
    { dispatch: false },
  );
};
