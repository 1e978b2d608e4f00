/*
 * Gives components access to the coupon state without touching the store: streams read it through
 * the selectors, and methods dispatch actions. The methods return nothing, so the outcome of a
 * read shows up only in the streams.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type Cupom } from '@app/core/models/cupom';
import { CupomActions } from '@app/state/cart-checkout/cupons/cupom.actions';
import { cupomSelectors } from '@app/state/cart-checkout/cupons/cupom.selectors';

@Injectable({ providedIn: 'root' })
export class CupomFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(cupomSelectors.isLoading);
  readonly loaded$ = this.store.select(cupomSelectors.isLoaded);
  readonly hasError$ = this.store.select(cupomSelectors.hasError);
  /**
   * Holds the result of whichever read came last, and is empty while a read is running.
   */
  readonly meusCupons$ = this.store.select(cupomSelectors.getData);
  readonly cuponsSelecionados$ = this.store.select(cupomSelectors.getCuponsSelecionados);
  readonly totalCuponsSelecionados$ = this.store.select(cupomSelectors.getTotalCupons);

  getCupons(): void {
    this.store.dispatch(CupomActions.getCupons());
  }

  getCuponsDisponiveis(): void {
    this.store.dispatch(CupomActions.getCuponsDisponiveis());
  }

  /**
   * Replaces the whole selection instead of adding to it.
   */
  setCuponsSelecionados(selecionados: Cupom[]): void {
    this.store.dispatch(CupomActions.setCuponsSelecionados({ selecionados }));
  }

  removerCupomSelecionado(cupom: Cupom): void {
    this.store.dispatch(CupomActions.removerCupomSelecionado({ cupom }));
  }

  /**
   * Clears the loaded list and the status too, not just the selection.
   */
  resetCupons(): void {
    this.store.dispatch(CupomActions.resetCupons());
  }
}
