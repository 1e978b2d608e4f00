import { type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map, merge, type Observable, timer } from 'rxjs';

/**
 * True until the first value, but for so many milliseconds at most. For what stands below something that comes late,
 * and would be pushed down by it.
 */
export const aguardar = (resposta$: Observable<unknown>, maximo: number): Signal<boolean> =>
  toSignal(merge(resposta$, timer(maximo)).pipe(map(() => false)), { initialValue: true });
