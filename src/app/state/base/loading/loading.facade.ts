import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { defer, finalize, type MonoTypeOperatorFunction, Subscription, tap, timer } from 'rxjs';
import { LoadingActions } from '@app/state/base/loading/loading.actions';
import { loadingSelectors } from '@app/state/base/loading/loading.selectors';

/** The app-wide loading overlay. */
@Injectable({ providedIn: 'root' })
export class LoadingFacade {
  private readonly store = inject(Store);

  readonly isLoading$ = this.store.select(loadingSelectors.isLoading);
  readonly textLoading$ = this.store.select(loadingSelectors.getTextLoading);

  setLoading(textLoading: string): void {
    this.store.dispatch(LoadingActions.setLoading({ textLoading }));
  }

  disableLoading(): void {
    this.store.dispatch(LoadingActions.disableLoading());
  }

  /**
   * Shows the overlay until the request is answered for the first time, has failed, or is cancelled. `demora`: how many
   * ms to wait before the overlay appears, if most answers come sooner.
   */
  ateResponder<Value>(textLoading: string, demora = 0): MonoTypeOperatorFunction<Value> {
    return (resposta$) =>
      defer(() => {
        const aparicao = timer(demora).subscribe(() => this.setLoading(textLoading));
        // `unsubscribe` hides the overlay only once. Later answers, to retries in the background, must leave the
        // overlay alone: it may belong to another request by then.
        const espera = new Subscription(() => {
          const jaApareceu = aparicao.closed;
          if (jaApareceu) this.disableLoading();
          aparicao.unsubscribe();
        });
        return resposta$.pipe(
          tap(() => espera.unsubscribe()),
          finalize(() => espera.unsubscribe()),
        );
      });
  }

  /** Shows the overlay until the result of a payment is known, if that takes longer than a second. */
  ateConferirPagamento<Value>(): MonoTypeOperatorFunction<Value> {
    return this.ateResponder('Estamos conferindo o seu pagamento', 1000);
  }
}
