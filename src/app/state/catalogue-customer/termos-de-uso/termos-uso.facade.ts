import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { TermosDeUsoActions } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.actions';
import { termosDeUsoSelectors } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.selectors';

@Injectable({ providedIn: 'root' })
export class TermosUsoFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(termosDeUsoSelectors.isLoading());
  readonly hasError$ = this.store.select(termosDeUsoSelectors.hasError());
  readonly error$ = this.store.select(termosDeUsoSelectors.getError());
  readonly termosUso$ = this.store.select(termosDeUsoSelectors.getData());
  readonly aprovacaoPendente$ = this.store.select(termosDeUsoSelectors.getAprovacaoPendente());

  getTermosUso(): void {
    this.store.dispatch(TermosDeUsoActions.getTermosUso());
  }

  getAprovacaoPendente(): void {
    this.store.dispatch(TermosDeUsoActions.getAprovacaoPendente());
  }

  aprovarTermosUso(): void {
    this.store.dispatch(TermosDeUsoActions.aprovarTermosUso());
  }
}
