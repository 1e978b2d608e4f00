import { inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { tap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';

interface Recusa {
  error: ApiError;
}

/** The effect that shows what the server says about a refusal, unless the request layer has. */
export const mostrarRecusa = (failure: ActionCreator<string, (props: Recusa) => Recusa>) => {
  const actions$ = inject(Actions);
  const recusaService = inject(RecusaService);
  return createEffect(
    () =>
      actions$.pipe(
        ofType(failure),
        tap(({ error }) => recusaService.mostrar(error)),
      ),
    { dispatch: false },
  );
};
