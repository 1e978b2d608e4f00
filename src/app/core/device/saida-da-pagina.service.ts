import { Injectable } from '@angular/core';
import { asapScheduler, defer, observeOn, of, switchMap, take } from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';

/** A page's own way out begins late where it leads back in the history: another one that begins meanwhile would lose. */
@Injectable({ providedIn: 'root' })
export class SaidaDaPaginaService {
  private saindo = false;
  private readonly fim$ = injectFimDaNavegacao().pipe(take(1));

  /** Emits once, when the page has changed; at once where it isn't about to. */
  readonly terminou$ = defer(() =>
    // Whoever sets off in this very moment counts.
    of(undefined).pipe(
      observeOn(asapScheduler),
      switchMap(() => (this.saindo ? this.fim$ : of(undefined))),
    ),
  );

  sair(ir: () => void): void {
    this.saindo = true;
    this.fim$.subscribe(() => (this.saindo = false));
    ir();
  }
}
