import { type Observable, of, take, timeout } from 'rxjs';

/** The first value, or false if none comes within 20 s: the customer would wait too long. */
export const comPaciencia = <Value>(resposta$: Observable<Value>): Observable<Value | false> =>
  resposta$.pipe(take(1), timeout({ first: 20_000, with: () => of(false as const) }));
