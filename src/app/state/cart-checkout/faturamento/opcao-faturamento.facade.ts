/*
 * Gives components one entry point to the invoicing options: they read state through observables
 * and change it through methods that dispatch actions. The methods return nothing, so a caller
 * sees the result of a load through `loading$` and the other observables.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type TipoFiscal } from '@app/core/models/tabelas/tipo-fiscal';
import { OpcaoFaturamentoActions } from '@app/state/cart-checkout/faturamento/opcao-faturamento.actions';
import { opcaoFaturamentoSelectors } from '@app/state/cart-checkout/faturamento/opcao-faturamento.selectors';

/** The fiscal document that the customer gets for a purchase: a receipt or an invoice. */
@Injectable({ providedIn: 'root' })
export class OpcaoFaturamentoFacade {
  /**
   * Has to stay above the observables, because their initialisers already use it.
   */
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(opcaoFaturamentoSelectors.isLoading);
  /**
   * Emits undefined until a load has succeeded, since there is no `data` to read before that.
   */
  readonly formaFaturamento$ = this.store.select(opcaoFaturamentoSelectors.getFormaFaturamento);
  readonly opcaoFaturamentoSelecionada$ = this.store.select(opcaoFaturamentoSelectors.getOpcaoFaturamentoSelecionada);

  getOpcaoFaturamento(): void {
    this.store.dispatch(OpcaoFaturamentoActions.getOpcaoFaturamento());
  }

  selectOpcaoFaturamento(opcaoFaturamentoSelecionada: TipoFiscal): void {
    this.store.dispatch(OpcaoFaturamentoActions.selectOpcaoFaturamento({ opcaoFaturamentoSelecionada }));
  }
}
