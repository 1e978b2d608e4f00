import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { CampanhaDeIndicacaoActions } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.actions';
import { campanhaDeIndicacaoSelectors } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.selectors';

/** What the store gives for invited friends. */
@Injectable({ providedIn: 'root' })
export class CampanhaIndicacaoFacade {
  private readonly store = inject(Store);

  readonly campanhaIndicacao$ = this.store.select(campanhaDeIndicacaoSelectors.getCampanhaIndicacaoSelector());
  readonly campanhaFalhou$ = this.store.select(campanhaDeIndicacaoSelectors.getCampanhaFalhou());
  readonly cuponsDescontoIndicacao$ = this.store.select(
    campanhaDeIndicacaoSelectors.getCampanhaIndicacaoDescontosSelector(),
  );
  readonly cuponsFalharam$ = this.store.select(campanhaDeIndicacaoSelectors.getCuponsFalharam());

  getCampanhaIndicacao(): void {
    this.store.dispatch(CampanhaDeIndicacaoActions.getCampanhaIndicacao());
  }

  getDescontosIndicacao(): void {
    this.store.dispatch(CampanhaDeIndicacaoActions.getDescontosIndicacao());
  }
}
