import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { lerRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * The changes of the cart that wait while the customer chooses a store or logs in. Afterwards they are sent; if the
 * customer leaves without a choice, they are dropped. The selected store is in `CdFacade`.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);

  /** The URL of the page on which the choice of a store opened; null while no product waits for that choice. */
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
   * While `confirmando` is true, a customer who leaves the choice is led back to it, and no waiting product is dropped.
   */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
