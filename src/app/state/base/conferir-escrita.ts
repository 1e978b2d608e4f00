import {
  catchError,
  EMPTY,
  type MonoTypeOperatorFunction,
  type Observable,
  repeat,
  retry,
  take,
  throwError,
  throwIfEmpty,
  timer,
} from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { GATEWAY_TIMEOUT } from '@app/core/http/lost-answer.interceptor';
import { type ApiError } from '@app/core/models/api';

/**
 * If the answer to a request is lost, uses `feita$` to find out whether the store has made the requested change anyway.
 * `feita$` must emit a value if the change was made, and complete without a value if it wasn't. The value replaces the
 * lost answer. `feita$` must show no messages.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) =>
    // `insistir` retries, because the network may still be down.
    isIncerta(falha) ? procurarFeita(feita$.pipe(insistir()), falha) : throwError(() => falha),
  );

/**
 * Emits what `feita$` finds, or fails with `falha`. After a gateway's time-out, the store may still be making the
 * change: looks again every 3 s, for 15 s.
 */
export const procurarFeita = <Resposta>(feita$: Observable<Resposta>, falha: ApiError): Observable<Resposta> => {
  const isDemorada = falha.status === GATEWAY_TIMEOUT;
  return feita$.pipe(
    repeat({ count: isDemorada ? 6 : 1, delay: 3000 }),
    // `feita$` is refused as long as the change isn't made: for example, the store doesn't accept a new password yet.
    // Look only once more, after 15 s: too many wrong passwords may lock the customer's account.
    retry({
      count: 1,
      delay: (recusa: ApiError) => (isDemorada && !isIncerta(recusa) ? timer(15_000) : throwError(() => recusa)),
    }),
    take(1),
    catchError(() => EMPTY),
    throwIfEmpty(() => falha),
  );
};
