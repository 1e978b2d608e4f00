/*
 * Offers the collections as streams and turns method calls into actions, so components needn't
 * know the store. The methods return nothing: a caller dispatches and then watches the streams.
 * Loading a collection and selecting it are separate calls.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { ColecaoActions } from '@app/state/catalogue-customer/colecao/colecao.actions';
import { colecaoSelectors } from '@app/state/catalogue-customer/colecao/colecao.selectors';

/** Collections: products that the store has put together. */
@Injectable({ providedIn: 'root' })
export class ColecaoFacade {
  private readonly store = inject(Store);

  readonly loaded$ = this.store.select(colecaoSelectors.isLoaded);
  readonly error$ = this.store.select(colecaoSelectors.getError);
  readonly hasError$ = this.store.select(colecaoSelectors.hasError);
  readonly colecoes$ = this.store.select(colecaoSelectors.getAllColecoesArray);
  /**
   * Emits null until the selected id has a collection in the state, so the selection may come
   * before the answer.
   */
  readonly colecaoSelecionada$ = this.store.select(colecaoSelectors.getColecoesSelecionada);

  getColecoes(): void {
    this.store.dispatch(ColecaoActions.getColecoes());
  }

  getColecao(colecaoId: number): void {
    this.store.dispatch(ColecaoActions.getColecao({ colecaoId }));
  }

  selectColecao(colecaoSelecionadaId: number | string): void {
    this.store.dispatch(ColecaoActions.selectColecao({ colecaoSelecionadaId }));
  }
}
