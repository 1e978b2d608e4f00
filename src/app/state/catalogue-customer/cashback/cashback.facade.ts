/*
 * Gives components the cashback state as streams and the cashback requests as methods. The methods
 * only dispatch actions and return nothing, so callers follow the outcome through the streams. The
 * balance and the statement have separate error streams, while `loading$` is a single stream for
 * the feature.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { CashbackActions } from '@app/state/catalogue-customer/cashback/cashback.actions';
import { cashbackSelectors } from '@app/state/catalogue-customer/cashback/cashback.selectors';

@Injectable({ providedIn: 'root' })
export class CashbackFacade {
  private readonly store = inject(Store);

  readonly saldoCashback$ = this.store.select(cashbackSelectors.getSaldoCashback);
  readonly extratoCashback$ = this.store.select(cashbackSelectors.getExtrato);
  readonly ultimaAtualizacaoSaldo$ = this.store.select(cashbackSelectors.getUltimaAtualizacao);
  readonly exibeCashback$ = this.store.select(cashbackSelectors.getExibeCashback);
  readonly extratoCompleto$ = this.store.select(cashbackSelectors.getExtratoCompleto);
  readonly isAlterarSenhaAtivo$ = this.store.select(cashbackSelectors.getAlterarSenhaAtivo);
  readonly valorMinimo$ = this.store.select(cashbackSelectors.getValorMinimo);
  readonly loading$ = this.store.select(cashbackSelectors.isLoading);
  readonly saldoCashbackError$ = this.store.select(cashbackSelectors.getSaldoError);
  readonly extratoCashbackError$ = this.store.select(cashbackSelectors.getExtratoError);

  getSaldoCashback(): void {
    this.store.dispatch(CashbackActions.getSaldoCashback());
  }

  /** Reads the cashback statement of a period, given as ISO dates with times. */
  getExtratoCashback(dataInicial: string, dataFinal: string): void {
    this.store.dispatch(CashbackActions.getExtratoCashback({ dataInicial, dataFinal }));
  }

  /**
   * Asks for an older period, in the same date format as `getExtratoCashback`. That method must
   * have been called before, because the effect listens for older periods only once a first period
   * has been requested. Several calls in a row are answered in order.
   */
  carregarMaisExtratoCashback(dataInicial: string, dataFinal: string): void {
    this.store.dispatch(CashbackActions.carregarMaisExtratoCashback({ dataInicial, dataFinal }));
  }

  /**
   * After a success, the effects show the message from the server and leave the password page, so
   * callers need not navigate themselves.
   */
  alterarSenhaCashback(novaSenha: string): void {
    this.store.dispatch(CashbackActions.alterarSenhaCashback({ novaSenha }));
  }
}
