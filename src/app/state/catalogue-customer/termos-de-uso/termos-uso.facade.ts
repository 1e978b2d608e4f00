/*
 * Gives pages the state of the terms of use as streams and turns their calls into actions. The
 * methods return nothing: results and errors arrive through the streams.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { switchMap, take } from 'rxjs';
import { conhecer } from '@app/state/base/conhecer';
import { TermosDeUsoActions } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.actions';
import { termosDeUsoSelectors } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.selectors';

@Injectable({ providedIn: 'root' })
export class TermosUsoFacade {
  private readonly store = inject(Store);

  /**
   * Also true while an approval is being sent, not just while the terms are read.
   */
  readonly loading$ = this.store.select(termosDeUsoSelectors.isOcupado);
  readonly hasError$ = this.store.select(termosDeUsoSelectors.hasError);
  readonly error$ = this.store.select(termosDeUsoSelectors.getError);
  readonly termosUso$ = this.store.select(termosDeUsoSelectors.getData);
  /**
   * Emits the terms of use, or null if the store has none. Waits until the terms have been read, and fails if they
   * can't be read.
   */
  readonly termosConhecidos$ = conhecer(
    this.store.select(termosDeUsoSelectors.isConhecido),
    () => this.getTermosUso(),
    inject(Actions).pipe(ofType(TermosDeUsoActions.getTermosUsoFailure)),
  ).pipe(
    switchMap(() => this.termosUso$),
    take(1),
  );
  readonly aprovacaoPendente$ = this.store.select(termosDeUsoSelectors.getAprovacaoPendente);

  /**
   * Sends a request even if the terms are already in the store.
   */
  getTermosUso(): void {
    this.store.dispatch(TermosDeUsoActions.getTermosUso());
  }

  /**
   * If the answer is true, the effects also navigate to the page with the terms.
   */
  getAprovacaoPendente(): void {
    this.store.dispatch(TermosDeUsoActions.getAprovacaoPendente());
  }

  /**
   * Takes effect only once the terms are in the store, because the request needs their id. This
   * call doesn't load them.
   */
  aprovarTermosUso(): void {
    this.store.dispatch(TermosDeUsoActions.aprovarTermosUso());
  }
}
