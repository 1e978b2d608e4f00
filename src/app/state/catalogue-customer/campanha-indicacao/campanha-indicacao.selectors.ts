import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  campanhaDeIndicacaoFeatureKey,
  type CampanhaDeIndicacaoState,
} from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.reducer';

class CampanhaDeIndicacaoSelectors extends BaseSelectors<CampanhaDeIndicacaoState> {
  getCampanhaIndicacaoSelector() {
    return this.select(({ data }) => data.campanhaIndicacao);
  }

  getCampanhaFalhou() {
    return this.select(({ data }) => data.campanhaFalhou);
  }

  getCuponsFalharam() {
    return this.select(({ data }) => data.cuponsFalharam);
  }

  getCampanhaIndicacaoDescontosSelector() {
    return this.select(({ data }) => data.cuponsDesconto);
  }
}

export const campanhaDeIndicacaoSelectors = new CampanhaDeIndicacaoSelectors(campanhaDeIndicacaoFeatureKey);
