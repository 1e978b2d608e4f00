/*
 * Derives views of the stored informational pages, which the facade exposes as observables.
 */
import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { institucionalFeatureKey } from '@app/state/catalogue-customer/institucional/institucional.feature-key';
import { type InstitucionalState } from '@app/state/catalogue-customer/institucional/institucional.reducer';

class InstitucionalSelectors extends BaseSelectors<InstitucionalState> {
  /**
   * Gives undefined until the pages have been read, and also if none of them has this slug.
   */
  readonly getPoliticaDePrivacidadePage = this.select(({ data }) =>
    data.find(({ slug }) => slug === 'politica-de-privacidade'),
  );

  /**
   * Pages with another `aplicacao`, or with none, are dropped.
   */
  readonly getPaginasSite = createSelector(this.getData, (paginas) =>
    paginas.filter(({ aplicacao }) => aplicacao === 'todos' || aplicacao === 'site'),
  );
}

export const institucionalSelectors = new InstitucionalSelectors(institucionalFeatureKey);
