import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * For requests that change something in the store. If the answer is lost, the store may have made the change anyway, so
 * `feita$` asks the store about it. If `feita$` emits a value, this value replaces the lost answer. If `feita$`
 * completes without a value, the change has failed. `feita$` must show no messages.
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
