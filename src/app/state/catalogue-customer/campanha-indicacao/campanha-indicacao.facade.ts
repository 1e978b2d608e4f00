/*
 * Gives components access to the referral campaign without touching the store. The two methods
 * only dispatch a request and return nothing; results arrive later through the streams. The
 * `NaoLida` and `NaoLidos` streams tell a failed read apart from one that has not finished, as the
 * data can be null in both cases.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { CampanhaDeIndicacaoActions } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.actions';
import { campanhaDeIndicacaoSelectors } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.selectors';

@Injectable({ providedIn: 'root' })
export class CampanhaIndicacaoFacade {
  private readonly store = inject(Store);

  readonly campanhaIndicacao$ = this.store.select(campanhaDeIndicacaoSelectors.getCampanhaIndicacaoSelector);
  readonly campanhaNaoLida$ = this.store.select(campanhaDeIndicacaoSelectors.getCampanhaNaoLida);
  readonly cuponsDescontoIndicacao$ = this.store.select(
    campanhaDeIndicacaoSelectors.getCampanhaIndicacaoDescontosSelector,
  );
  readonly cuponsNaoLidos$ = this.store.select(campanhaDeIndicacaoSelectors.getCuponsNaoLidos);

  getCampanhaIndicacao(): void {
    this.store.dispatch(CampanhaDeIndicacaoActions.getCampanhaIndicacao());
  }

  getDescontosIndicacao(): void {
    this.store.dispatch(CampanhaDeIndicacaoActions.getDescontosIndicacao());
  }
}
