import { inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type ActionCreator } from '@ngrx/store';
import { tap } from 'rxjs';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';
import { MessageService } from '@app/core/overlays/message.service';

interface Recusa {
  error: ApiError;
}

/** The effect that shows what the server says about a refusal; a refusal without a text shows nothing. */
export const mostrarRecusa = (failure: ActionCreator<string, (props: Recusa) => Recusa>) => {
  const actions$ = inject(Actions);
  const messageService = inject(MessageService);
  return createEffect(
    () =>
      actions$.pipe(
        ofType(failure),
        tap(({ error }) => {
          const mensagem = mensagemDoServidor(error);
          if (mensagem) messageService.openErrorMessage(mensagem, 1.5);
        }),
      ),
    { dispatch: false },
  );
};
