import { defer, merge, type MonoTypeOperatorFunction, of, retry, throwError, timer } from 'rxjs';
import { isPassageira } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { type ApiError } from '@app/core/models/api';

/** Who has heard nothing for so long has to be told. Longer than one answer that doesn't come: it is asked for again. */
const PACIENCIA = 20_000;

/**
 * For what must be known before anything else goes on: asked for over a short loss of the network, some 15 s long. Where
 * the customer waits for it before a locked page, three times are enough: 3 s.
 */
export const insistir =
  <Value>(vezes = 5, desistir = () => false, paciencia = PACIENCIA): MonoTypeOperatorFunction<Value> =>
  (pedido$) =>
    defer(() => {
      const fim = Date.now() + paciencia;
      return pedido$.pipe(
        retry({
          count: vezes,
          delay: (error: ApiError, vez) => {
            if (!isPassageira(error) || desistir() || Date.now() >= fim) return throwError(() => error);
            return vez > 1 || error.status === 429 ? merge(timer(500 * 2 ** (vez - 1)), deVolta$) : of(null);
          },
        }),
      );
    });
