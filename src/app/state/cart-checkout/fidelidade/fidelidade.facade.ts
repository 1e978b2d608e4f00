/*
 * Lets components request, reset and read the loyalty discounts without touching the store
 * directly. Results of a request come back through the observables, not from the method.
 * `FidelidadeEffects` also reads `isFidelidadeAtivo$` from here, to decide whether a request goes
 * ahead.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { FidelidadeActions } from '@app/state/cart-checkout/fidelidade/fidelidade.actions';
import { fidelidadeSelectors } from '@app/state/cart-checkout/fidelidade/fidelidade.selectors';

/** The discounts that the loyalty programme gives on a purchase. */
@Injectable({ providedIn: 'root' })
export class FidelidadeFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(fidelidadeSelectors.isLoading);
  readonly hasError$ = this.store.select(fidelidadeSelectors.hasError);
  /**
   * False as long as no settings are stored, so a request made before they arrive counts as one
   * for an inactive programme.
   */
  readonly isFidelidadeAtivo$ = this.store.select(fidelidadeSelectors.getIsFidelidadeAtivo);
  readonly produtosDescontoFidelidade$ = this.store.select(
    fidelidadeSelectors.getProdutosDescontosFidelidadeAsProdutoCompra,
  );
  readonly totalDescontoFidelidade$ = this.store.select(fidelidadeSelectors.getTotalDescontosFidelidade);
  readonly fidelidadeConfiguracoes$ = this.store.select(fidelidadeSelectors.getFidelidadeConfiguracoes);

  getDescontosFidelidadeCompra(compraId: number): void {
    this.store.dispatch(FidelidadeActions.getDescontosFidelidadeCompra({ compraId }));
  }

  resetDescontosFidelidadeCompra(): void {
    this.store.dispatch(FidelidadeActions.resetDescontosFidelidadeCompra());
  }
}
