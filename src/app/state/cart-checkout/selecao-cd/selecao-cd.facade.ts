import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { FilaDoCarrinhoService } from '@app/state/cart-checkout/carrinho-itens/fila-do-carrinho.service';
import { lerRetidas } from '@app/state/cart-checkout/selecao-cd/retidas-guardadas';
import { SelecaoCdActions } from '@app/state/cart-checkout/selecao-cd/selecao-cd.actions';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';

/**
 * Where products wait while the customer chooses a delivery and its store. A confirmed store lets them go into the cart,
 * and leads back on the site; leaving the choice drops them. The store itself is held by `CdFacade`.
 */
@Injectable({ providedIn: 'root' })
export class SelecaoCdFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);

  /** Where the customer was when the choice opened; null while no product waits for it. */
  readonly origem = this.store.selectSignal(selecaoCdSelectors.origem);
  /** Whether another store may be selected without a question: nothing is in the cart, nor on its way there. */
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

  /** While `confirmando`, a customer who leaves the choice is led back to it: the products still wait. */
  confirmarEscolha(confirmando: boolean): void {
    this.store.dispatch(SelecaoCdActions.confirmarEscolha({ confirmando }));
  }
}
