import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * Holds changes of the cart until a centre is chosen. A confirmed centre lets them go, and leads back on the site;
 * leaving the choice drops them.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);

  readonly permitirAtualizarItemCarrinho$ = this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho);
  /** Where the customer was when such a change asked for the choice. */
  readonly origem = this.store.selectSignal(selecaoCdSelectors.origem);

  init(): void {
    this.store.dispatch(SelecaoCdActions.initState());
  }
}
