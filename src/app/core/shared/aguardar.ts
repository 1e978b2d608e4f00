import { type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, merge, type Observable, timer } from 'rxjs';

/**
 * Returns a signal that is true until `resposta$` emits, but for `maximo` ms at most. Use the signal to delay content
 * that would otherwise be pushed down when the content above it has loaded.
 */
export const aguardar = (resposta$: Observable<unknown>, maximo: number): Signal<boolean> =>
  toSignal(merge(resposta$, timer(maximo)).pipe(map(() => false)), { initialValue: true });
