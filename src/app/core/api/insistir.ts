import { defer, merge, type MonoTypeOperatorFunction, of, retry, throwError, timer } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { type ApiError } from '@app/core/models/api';

/**
 * Retries a request that fails without a clear refusal: at once, then after pauses of 1, 2, 4 and 8 s. Stops when
 * `desistir()` is true, or `limite` ms after the first try. `httpErrorInterceptor` already retries each GET for 3 s, so
 * a GET needs this function only if 3 s are too short.
 */
export const insistir =
  <Value>(vezes = 5, desistir = () => false, limite = 20_000): MonoTypeOperatorFunction<Value> =>
  (pedido$) =>
    defer(() => {
      const fim = Date.now() + limite;
      return pedido$.pipe(
        retry({
          count: vezes,
          delay: (error: ApiError, vez) => {
            if (!isIncerta(error) || desistir() || Date.now() >= fim) return throwError(() => error);
            return vez > 1 || error.status === 429 ? merge(timer(500 * 2 ** (vez - 1)), deVolta$) : of(null);
          },
        }),
      );
    });
