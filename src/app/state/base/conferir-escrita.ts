import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * For a change whose answer may get lost although the store has carried it out. `feita$` then reads, without messages,
 * whether it was: its value counts as the answer. If it completes without a value, the change has failed.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) => {
    if (!isIncerta(falha)) return throwError(() => falha);
    return feita$.pipe(
      insistir(), // the network may still be away
      catchError(() => EMPTY),
      throwIfEmpty(() => falha),
    );
  });
