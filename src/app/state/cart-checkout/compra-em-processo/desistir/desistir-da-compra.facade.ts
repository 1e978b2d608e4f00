import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { map, merge } from 'rxjs';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { endedLogins } from '@app/state/ended-logins';

/**
 * Provided only by `DesistirDaCompraModule`, because this facade does nothing without the effects of that module.
 */
@Injectable()
export class DesistirDaCompraFacade {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly encerrando = this.store.selectSignal(compraEmProcessoSelectors.isEncerrando);

  /**
   * Emits the result of `recriarCarrinhoContinuarComprando`: true if the purchase has become a cart again, false if
   * not. Also emits false after a logout.
   */
  readonly devolvida$ = merge(
    inject(Actions).pipe(
      ofType(
        CompraEmProcessoActions.continuarComprandoSuccess,
        CompraEmProcessoActions.continuarComprandoFailure,
        CompraEmProcessoActions.finalizarCompraSuccess,
        CompraEmProcessoActions.finalizarCompraFailure,
      ),
      map((resposta) => 'faltam' in resposta),
    ),
    endedLogins().pipe(map(() => false)),
  );

  /** Gives the purchase up. `mudaDeLoja`: the customer does this to move the cart to another `cd`. */
  recriarCarrinhoContinuarComprando(compraId: number, filialId: number, cdId: number, mudaDeLoja = false): void {
    if (this.encerrando() || (this.router.currentNavigation() && !mudaDeLoja)) return;
    this.store.dispatch(
      CompraEmProcessoActions.recriarCarrinhoContinuarComprando({ compraId, filialId, cdId, mudaDeLoja }),
    );
  }
}
