import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { formaPagamentosSelectors } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.selectors';

/** The payment methods for the purchase in process, and the one chosen. */
@Injectable({ providedIn: 'root' })
export class FormaPagamentosFacade {
  private readonly store = inject(Store);

  readonly isLoaded$ = this.store.select(formaPagamentosSelectors.isLoaded());
  readonly formaPagamentos$ = this.store.select(formaPagamentosSelectors.getFormaPagamentos());
  readonly removerPrePagos$ = this.store.select(formaPagamentosSelectors.getRemoverPrePagos());
  readonly formaPagamentosSelecionadas$ = this.store.select(formaPagamentosSelectors.getFormaPagamentoSelecionada());
  readonly valorTroco$ = this.store.select(formaPagamentosSelectors.getValorTroco());
  readonly permiteSelecaoManual$ = this.store.select(formaPagamentosSelectors.getPermiteSelecaoManual());
  readonly bandeiraNaoAtendida$ = this.store.select(formaPagamentosSelectors.getBandeiraNaoAtendida());
  /** Each answer to the question for a card's brand, and each failure. */
  readonly bandeiraRespondida$ = inject(Actions).pipe(
    ofType(FormaPagamentosActions.buscarBandeiraCartaoSuccess, FormaPagamentosActions.buscarBandeiraCartaoFailure),
  );
  readonly pagamentosOnline$ = this.store.select(formaPagamentosSelectors.getPagamentosOnline());
  readonly pagamentosEntrega$ = this.store.select(formaPagamentosSelectors.getPagamentosEntrega());
  readonly pagamentos$ = this.store.select(formaPagamentosSelectors.getPagamentos());
  /** They were asked for, and there are none from before either: that isn't a store without methods. */
  readonly naoLidas$ = this.store.select(formaPagamentosSelectors.isNaoLidas());
  readonly bandeiraNaoLida$ = this.store.select(formaPagamentosSelectors.isBandeiraNaoLida());

  getFormaPagamentos(): void {
    this.store.dispatch(FormaPagamentosActions.getFormaPagamentos());
  }

  selectFormaPagamento(formaPagamentoId: number | null | undefined): void {
    this.store.dispatch(FormaPagamentosActions.selectFormaPagamento({ formaPagamentoId }));
  }

  resetFormaPagamentoSelecionada(): void {
    this.store.dispatch(FormaPagamentosActions.resetFormaPagamentoSelecionada());
  }

  setValorTroco(valorTroco: number): void {
    this.store.dispatch(FormaPagamentosActions.setValorTroco({ valorTroco }));
  }

  /** Finds the method for a card from its number. The same number is looked up again only on demand. */
  buscarBandeiraCartao(
    cardNumber: string,
    tipoCartao: TipoPagamento,
    makeRequestAgain = false,
    dontChangeStateStatus = false,
  ): void {
    this.store.dispatch(
      FormaPagamentosActions.buscarBandeiraCartao({ cardNumber, tipoCartao, makeRequestAgain, dontChangeStateStatus }),
    );
  }

  resetBandeiraNaoAtendidaCartao(): void {
    this.store.dispatch(FormaPagamentosActions.resetBandeiraNaoAtendidaCartao());
  }

  resetPermiteSelecaoManual(): void {
    this.store.dispatch(FormaPagamentosActions.resetPermiteSelecaoManual());
  }
}
