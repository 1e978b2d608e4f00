import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * For a change whose answer got lost: the store may have carried it out. Subscribes to `feita$`, which asks the store
 * about that without showing messages. A value of `feita$` counts as the lost answer. If `feita$` completes without a
 * value, the change has failed.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) => {
    if (!isIncerta(falha)) return throwError(() => falha);
    return feita$.pipe(
      insistir(), // the network may still be down
      catchError(() => EMPTY),
      throwIfEmpty(() => falha),
    );
  });
