/*
 * Gives components the saved cards as observables and turns their requests into actions. The
 * methods return nothing: what comes of a request shows up later in the observables, once the
 * effects and the reducer have handled it.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { filter } from 'rxjs';
import { type CartaoSalvo } from '@app/core/models/cartao-salvo';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CartaoActions } from '@app/state/cart-checkout/cartoes/cartao.actions';
import { cartaoSelectors } from '@app/state/cart-checkout/cartoes/cartao.selectors';

/** The cards that the customer has saved with the store. */
@Injectable({ providedIn: 'root' })
export class CartaoFacade {
  private readonly store = inject(Store);
  private readonly dialogService = inject(DialogService);

  readonly loading$ = this.store.select(cartaoSelectors.isLoading);
  readonly cartoes$ = this.store.select(cartaoSelectors.getCartoes);
  readonly naoLidos$ = this.store.select(cartaoSelectors.isNaoLidos);
  readonly cartaoSelecionadoId$ = this.store.select(cartaoSelectors.getCartaoSelecionadoId);

  getCartoes(): void {
    this.store.dispatch(CartaoActions.getCartoes());
  }

  setCartaoSelecionado(cartaoId: number | null | undefined): void {
    this.store.dispatch(CartaoActions.setCartaoSelecionado({ cartaoId }));
  }

  /**
   * Asks for confirmation first, naming the card by the last four characters of its number. Any
   * falsy answer from the dialog is filtered out, so the card is then kept.
   */
  deletarCartao({ id, numero_cartao }: CartaoSalvo): void {
    this.dialogService
      .perguntar({
        title: 'Excluir forma de pagamento?',
        subTitle: `Deseja realmente excluir o cartão com final ${numero_cartao.slice(-4)}`,
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Não',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.deletarCartaoSemDialog(id));
  }

  /**
   * Sends the deletion at once, so a caller that needs the customer's consent must get it
   * beforehand.
   */
  deletarCartaoSemDialog(id: number): void {
    this.store.dispatch(CartaoActions.deletarCartao({ id }));
  }
}
