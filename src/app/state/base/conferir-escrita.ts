import {
  catchError,
  EMPTY,
  type MonoTypeOperatorFunction,
  type Observable,
  repeat,
  take,
  throwError,
  throwIfEmpty,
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
export const procurarFeita = <Resposta>(feita$: Observable<Resposta>, falha: ApiError): Observable<Resposta> =>
  feita$.pipe(
    repeat({ count: falha.status === GATEWAY_TIMEOUT ? 6 : 1, delay: 3000 }),
    take(1),
    catchError(() => EMPTY),
    throwIfEmpty(() => falha),
  );
