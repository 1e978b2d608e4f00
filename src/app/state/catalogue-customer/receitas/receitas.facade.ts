import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type Receita } from '@app/core/models/receita';
import { ReceitasActions } from '@app/state/catalogue-customer/receitas/receitas.actions';
import { receitasSelectors } from '@app/state/catalogue-customer/receitas/receitas.selectors';

@Injectable({ providedIn: 'root' })
export class ReceitasFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(receitasSelectors.isLoading);
  readonly hasError$ = this.store.select(receitasSelectors.hasError);
  readonly loadingLista$ = this.store.select(receitasSelectors.isLoadingLista);
  readonly receitasNaoLidas$ = this.store.select(receitasSelectors.getReceitasNaoLidas);
  readonly receita$ = this.store.select(receitasSelectors.getReceita);
  readonly receitas$ = this.store.select(receitasSelectors.getReceitas);
  private readonly loadingLista = this.store.selectSignal(receitasSelectors.isLoadingLista);

  getReceita(receitaId: number): void {
    this.store.dispatch(ReceitasActions.getReceita({ receitaId }));
  }

  /**
   * `receita` comes from a list, where recipes are incomplete. The page shows this incomplete recipe until the whole
   * recipe has loaded.
   */
  visualizarReceita(receita: Receita): void {
    this.store.dispatch(ReceitasActions.visualizarReceita({ receita }));
  }

  getReceitas(): void {
    this.store.dispatch(ReceitasActions.getReceitas());
  }

  /**
   * Loads more recipes. Does nothing while recipes are loading, because this method is called many times when the
   * customer scrolls to the end. After a failure, the next call tries again.
   */
  buscarMais(): void {
    if (!this.loadingLista()) this.store.dispatch(ReceitasActions.buscarMais());
  }
}
