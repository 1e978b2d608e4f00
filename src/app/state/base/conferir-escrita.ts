import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * If the answer to a request is lost, uses `feita$` to find out whether the store has made the requested change anyway.
 * `feita$` must emit a value if the change was made, and complete without a value if it wasn't. The value replaces the
 * lost answer. `feita$` must show no messages.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) => {
    if (!isIncerta(falha)) return throwError(() => falha);
    return feita$.pipe(
      insistir(), // retry, because the network may still be down
      catchError(() => EMPTY),
      throwIfEmpty(() => falha),
    );
  });
