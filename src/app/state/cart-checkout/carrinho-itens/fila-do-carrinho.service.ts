import { Injectable } from '@angular/core';
import { BehaviorSubject, defer, distinctUntilChanged, finalize, first, map, type Observable, switchMap } from 'rxjs';

/**
 * Sends the changes of the cart one after another. Each request sets the total quantity of a product: if an older
 * request reached the store after a newer one, it would undo the newer change.
 */
@Injectable({ providedIn: 'root' })
export class FilaDoCarrinhoService {
  private readonly fila$ = new BehaviorSubject<readonly object[]>([]);

  readonly vazia$ = this.fila$.pipe(
    map(({ length }) => !length),
    distinctUntilChanged(),
  );

  /**
   * Subscribes to `pedido$` once all earlier requests in this queue have ended. Never call this from within `pedido$`:
   * the inner and the outer request would wait for each other forever.
   */
  naVez<Resposta>(pedido$: Observable<Resposta>): Observable<Resposta> {
    return defer(() => {
      const vez = {};
      this.fila$.next([...this.fila$.value, vez]);
      return this.fila$.pipe(
        first(([primeira]) => primeira === vez),
        switchMap(() => pedido$),
        // Wait for a microtask: a logout cancels all requests one by one. Without the wait, each cancelled request
        // would start the next one.
        finalize(() => queueMicrotask(() => this.fila$.next(this.fila$.value.filter((outra) => outra !== vez)))),
      );
    });
  }
}
