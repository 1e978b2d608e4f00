import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  campanhaDeIndicacaoFeatureKey,
  type CampanhaDeIndicacaoState,
} from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.reducer';

class CampanhaDeIndicacaoSelectors extends BaseSelectors<CampanhaDeIndicacaoState> {
  getCampanhaIndicacaoSelector() {
    return this.select(({ data }) => data.campanhaIndicacao);
  }

  getCampanhaNaoLida() {
    return this.select(({ data }) => data.campanhaNaoLida);
  }

  getCuponsNaoLidos() {
    return this.select(({ data }) => data.cuponsNaoLidos);
  }

  getCampanhaIndicacaoDescontosSelector() {
    return this.select(({ data }) => data.cuponsDesconto);
  }
}

export const campanhaDeIndicacaoSelectors = new CampanhaDeIndicacaoSelectors(campanhaDeIndicacaoFeatureKey);
