/*
 * Adds the departments to the selectors that `BaseSelectors` offers for each feature. Here
 * `loadArvore` only reads the state; the action of that name starts the request.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  classificacaoMercadologicaFeatureKey,
  type ClassificacaoMercadologicaState,
} from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.reducer';

class ClassificacaoMercadologicaSelectors extends BaseSelectors<ClassificacaoMercadologicaState> {
  readonly loadArvore = this.select(({ data }) => data.arvore);
}

export const classificacaoMercadologicaSelectors = new ClassificacaoMercadologicaSelectors(
  classificacaoMercadologicaFeatureKey,
);
