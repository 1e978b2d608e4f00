import { Injectable } from '@angular/core';
import { BehaviorSubject, defer, distinctUntilChanged, finalize, first, map, type Observable, switchMap } from 'rxjs';

/**
 * What the customer puts into the cart or takes out goes through here, one request after another: quantities are absolute,
 * so an overtaking request would undo the one before.
 */
@Injectable({ providedIn: 'root' })
export class FilaDoCarrinhoService {
  private readonly fila$ = new BehaviorSubject<readonly object[]>([]);

  /** True while no change of the cart is being sent or waits for that. */
  readonly vazia$ = this.fila$.pipe(
    map(({ length }) => !length),
    distinctUntilChanged(),
  );

  /** Subscribes to the request once all earlier ones have ended. Don't call it within another request's turn. */
  naVez<Resposta>(pedido$: Observable<Resposta>): Observable<Resposta> {
    return defer(() => {
      const vez = {};
      this.fila$.next([...this.fila$.value, vez]);
      return this.fila$.pipe(
        first(([primeira]) => primeira === vez),
        switchMap(() => pedido$),
        // The end of a login ends all requests in one go: none of them may begin in between.
        finalize(() => queueMicrotask(() => this.fila$.next(this.fila$.value.filter((outra) => outra !== vez)))),
      );
    });
  }
}
