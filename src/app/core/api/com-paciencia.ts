import { type Observable, of, take, timeout } from 'rxjs';

/** Emits the first value, or false if no value comes within 20 s. */
export const comPaciencia = <Value>(resposta$: Observable<Value>): Observable<Value | false> =>
  resposta$.pipe(take(1), timeout({ first: 20_000, with: () => of(false as const) }));
