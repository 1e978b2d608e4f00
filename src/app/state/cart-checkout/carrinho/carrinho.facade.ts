import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import { distinctUntilChanged, filter, map, switchMap, take } from 'rxjs';
import { type Carrinho } from '@app/core/models/carrinho';
import { conhecer } from '@app/state/base/conhecer';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';

/** The cart's totals: price and quantity. The cart's lines are in `CarrinhoItensFacade`. */
@Injectable({ providedIn: 'root' })
export class CarrinhoFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(carrinhoSelectors.isLoading);
  readonly carrinho$ = this.store.select(carrinhoSelectors.getData).pipe(
    filter((carrinho) => carrinho !== null),
    distinctUntilChanged<Carrinho>(dequal),
  );
  /** The number of units of all products, not the number of lines. 0 until the cart is read. */
  readonly qtdItensCarrinho$ = this.store
    .select(carrinhoSelectors.getData)
    .pipe(map((carrinho) => carrinho?.quantidade ?? 0));
  /** The number of units in the cart. Emits nothing until the cart is read, and fails if the cart can't be read. */
  readonly qtdItensConhecida$ = conhecer(
    this.store.select(carrinhoSelectors.isConhecido),
    () => this.getAllCarrinho(),
    inject(Actions).pipe(ofType(CarrinhoActions.getCarrinhoFailure)),
  ).pipe(switchMap(() => this.qtdItensCarrinho$.pipe(take(1))));
  readonly itensCarrinhoAntigo$ = this.store.select(carrinhoSelectors.getItensCarrinhoAntigo);
  readonly carrinhoEmOutroCD$ = this.store.select(carrinhoSelectors.getCarrinhoEmOutroCD);

  getCarrinho(enviaGa4 = false): void {
    this.store.dispatch(CarrinhoActions.getCarrinho({ enviaGa4 }));
  }

  getAllCarrinho(): void {
    this.store.dispatch(CarrinhoActions.getAllCarrinho());
  }

  setCarrinho(carrinho: Carrinho): void {
    this.store.dispatch(CarrinhoActions.setCarrinho({ carrinho }));
  }

  removerCarrinho(carrinhoId: number): void {
    this.store.dispatch(CarrinhoActions.removeCarrinho({ carrinhoId }));
  }

  resetCarrinho(): void {
    this.store.dispatch(CarrinhoActions.resetCarrinho());
  }

  manterCarrinhoCliente(): void {
    this.store.dispatch(CarrinhoActions.manterCarrinhoCliente());
  }

  /** Puts off the choice between the visitor's cart and the customer's own: the app asks again later. */
  adiarEscolha(): void {
    this.store.dispatch(CarrinhoActions.adiarEscolha());
  }

  manterCarrinhoAnonimo(): void {
    this.store.dispatch(CarrinhoActions.manterCarrinhoAnonimo());
  }
}
