import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { lerRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * The changes of the cart that wait while the customer chooses a store or logs in. The selected store is in `CdFacade`.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);

  /**
   * The URL of the page on which the choice of a store opened. Null while no change of the cart waits for the customer.
   */
  readonly origem = this.store.selectSignal(selecaoCdSelectors.origem);
  /** True if another store may be selected without a question: the cart is empty, and nothing is being added to it. */
  readonly isLivre$ = combineLatest([
    this.store.select(selecaoCdSelectors.semProdutos),
    inject(FilaDoCarrinhoService).vazia$,
  ]).pipe(
    map((livres) => livres.every(Boolean)),
    distinctUntilChanged(),
  );

  init(): void {
    this.store.dispatch(SelecaoCdActions.initState({ guardadas: lerRetidas(this.clienteTokenService.marca()) }));
  }

  /**
   * Tells the app that a store is being confirmed. If the customer leaves the choice of a store meanwhile, the choice
   * opens again, and the waiting changes of the cart are kept.
   */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
