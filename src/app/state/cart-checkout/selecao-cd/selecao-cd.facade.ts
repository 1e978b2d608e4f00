import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/** Holds changes of the cart until a centre is chosen. */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);

  readonly permitirAtualizarItemCarrinho$ = this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho);

  init(): void {
    this.store.dispatch(SelecaoCdActions.initState());
  }
}
