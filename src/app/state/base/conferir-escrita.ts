import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/**
 * Without a sure answer a write may have been carried out: `feita$`, a silent reading, answers in its place then, and is
 * empty where nothing was done. Only that is a failure.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) => {
    if (!isIncerta(falha)) return throwError(() => falha);
    return feita$.pipe(
      insistir(), // the network that has lost the answer may still be away
      catchError(() => EMPTY),
      throwIfEmpty(() => falha),
    );
  });
