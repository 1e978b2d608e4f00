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
   * The URL of the page on which the customer changed the cart, if that change has opened the choice of a store. Null
   * if no change of the cart is waiting.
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
   * `confirmando`: true while the app confirms the store that the customer has chosen. If the customer leaves the page
   * before that is done, the waiting changes of the cart are kept, and the choice of a store opens again.
   */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
