import { Injectable } from '@angular/core';
import { BehaviorSubject, defer, distinctUntilChanged, finalize, first, map, type Observable, switchMap } from 'rxjs';

/**
 * Sends the changes of the cart one after another. Their quantities are absolute, not differences: an older request
 * that reached the store after a newer one would undo the newer change.
 */
@Injectable({ providedIn: 'root' })
export class FilaDoCarrinhoService {
  private readonly fila$ = new BehaviorSubject<readonly object[]>([]);

  /** True while no change of the cart is being sent or waits for its turn. */
  readonly vazia$ = this.fila$.pipe(
    map(({ length }) => !length),
    distinctUntilChanged(),
  );

  /**
   * Subscribes to the request once all earlier ones have ended. Never call this from within such a request: both would
   * wait for each other forever.
   */
  naVez<Resposta>(pedido$: Observable<Resposta>): Observable<Resposta> {
    return defer(() => {
      const vez = {};
      this.fila$.next([...this.fila$.value, vez]);
      return this.fila$.pipe(
        first(([primeira]) => primeira === vez),
        switchMap(() => pedido$),
        // A logout unsubscribes all requests, one by one. Without the microtask, the end of one request would start
        // the next.
        finalize(() => queueMicrotask(() => this.fila$.next(this.fila$.value.filter((outra) => outra !== vez)))),
      );
    });
  }
}
