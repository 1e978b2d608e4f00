/*
 * Hides the store behind streams and one method. `loadArvore` only dispatches and returns at once;
 * the outcome appears in the streams, which give each new subscriber the present value first.
 * `arvore$` is an empty array before the first load, so emptiness alone doesn't mean that loading
 * has finished.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { ClassificacaoMercadologicaActions } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.actions';
import { classificacaoMercadologicaSelectors } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.selectors';

/** The departments of the store, each with its sections. */
@Injectable({ providedIn: 'root' })
export class ClassificacaoMercadologicaFacade {
  private readonly store = inject(Store);

  readonly arvore$ = this.store.select(classificacaoMercadologicaSelectors.loadArvore);
  readonly loaded$ = this.store.select(classificacaoMercadologicaSelectors.isLoaded);
  readonly loading$ = this.store.select(classificacaoMercadologicaSelectors.isLoading);
  readonly error$ = this.store.select(classificacaoMercadologicaSelectors.getError);

  loadArvore(): void {
    this.store.dispatch(ClassificacaoMercadologicaActions.loadArvore());
  }
}
