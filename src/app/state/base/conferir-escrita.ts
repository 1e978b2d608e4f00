import { catchError, EMPTY, type MonoTypeOperatorFunction, type Observable, throwError, throwIfEmpty } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { insistir } from '@app/state/base/insistir';

/**
 * For a write whose operation is `SERA_CONFERIDA`. Without a sure answer it may have been carried out: `feita$` answers
 * in its place then, and is empty where nothing was done. Only that is a failure, which nobody has told the customer:
 * the store is asked under the name `conferirEscrita`, which keeps what fails meanwhile to itself.
 */
export const conferirEscrita = <Resposta>(feita$: Observable<Resposta>): MonoTypeOperatorFunction<Resposta> =>
  catchError((falha: ApiError) => {
    if (!isIncerta(falha)) return throwError(() => falha);
    const naoDita: ApiError = { status: falha.status, error: falha.error };
    return feita$.pipe(
      insistir(), // the network that has lost the answer may still be away
      catchError(() => EMPTY),
      throwIfEmpty(() => naoDita),
    );
  });
