import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { lerRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * The waiting changes of the cart: they are sent once the customer has chosen a store or logged in. The selected store
 * is in `CdFacade`.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);

  /**
   * Null if no change of the cart is waiting. Otherwise the URL of the page to which the customer returns after
   * choosing a store.
   */
  readonly origem = this.store.selectSignal(selecaoCdSelectors.origem);
  /**
   * True if the app may select another store without asking the customer: the cart is empty, and nothing is being added
   * to it.
   */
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
   * `confirmando`: true while the app is still confirming the customer's choice of a store. If the customer leaves the
   * page in this time, the waiting changes of the cart are kept.
   */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
