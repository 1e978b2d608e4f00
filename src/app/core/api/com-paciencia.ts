import { type Observable, of, take, timeout } from 'rxjs';

/** What comes first; false where the customer would wait too long for the store's answers. */
export const comPaciencia = <Value>(resposta$: Observable<Value>): Observable<Value | false> =>
  resposta$.pipe(take(1), timeout({ first: 20_000, with: () => of(false as const) }));
