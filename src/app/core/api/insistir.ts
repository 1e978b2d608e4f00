import { defer, merge, type MonoTypeOperatorFunction, of, retry, throwError, timer } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { type ApiError } from '@app/core/models/api';

/**
 * Repeats a request that gets no sure answer: 5 times take some 15 s, 3 times some 3 s. It stops when `desistir` says so,
 * or `limite` ms after the first try. Each GET is repeated for 3 s without this.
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
