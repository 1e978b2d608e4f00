import { catchError, defer, type Observable, tap, throwError } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { conferirEscrita } from '@app/state/base/conferir-escrita';

/** A change that would be refused, or made twice, when it is asked for again after its answer was lost. */
export class EscritaUnica {
  private emDuvida = false;

  /** `feita$` answers only where the change is made already. Asked at once, and before the next try. */
  enviar<Reply>(escrita$: Observable<Reply>, feita$: Observable<Reply>): Observable<Reply> {
    const conferida$ = escrita$.pipe(
      tap({ error: (falha: ApiError) => (this.emDuvida = isIncerta(falha)) }),
      conferirEscrita(feita$),
    );
    return defer(() =>
      this.emDuvida
        ? feita$.pipe(catchError((falha: ApiError) => (isIncerta(falha) ? throwError(() => falha) : conferida$)))
        : conferida$,
    ).pipe(tap(() => (this.emDuvida = false)));
  }
}
