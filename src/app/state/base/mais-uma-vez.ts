import { type MonoTypeOperatorFunction, of, pipe, retry, tap, throwError } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { textoDaFalha } from '@app/core/api/texto-da-falha';
import { type ApiError } from '@app/core/models/api';
import { type MessageService } from '@app/core/overlays/message.service';

/**
 * Without a sure answer the same is asked for once more, and no more than that. Only for what may be asked twice, and
 * whose operation is `SERA_CONFERIDA`: the customer is told here, if the second answer isn't sure either.
 */
export const maisUmaVez = <Value>(messageService: MessageService): MonoTypeOperatorFunction<Value> =>
  pipe(
    retry({ count: 1, delay: (error: ApiError) => (isIncerta(error) ? of(null) : throwError(() => error)) }),
    tap({
      error: (error: ApiError) => {
        if (isIncerta(error)) messageService.openErrorMessage(textoDaFalha(error), 2);
      },
    }),
  );
