import { type MonoTypeOperatorFunction, retry, throwError, timer } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * For what must be known before anything else goes on: asked for over a short loss of the network, some 15 s long. Where
 * the customer waits for it before a locked page, three times are enough: 3 s.
 */
export const insistir = <Value>(vezes = 5): MonoTypeOperatorFunction<Value> =>
  retry({
    count: vezes,
    delay: (error: ApiError, vez) =>
      isIncerta(error) ? timer(vez > 1 ? 500 * 2 ** (vez - 1) : 0) : throwError(() => error),
  });
