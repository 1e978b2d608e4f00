/*
 * Exposes the fields of the referral campaign state as selectors, which the facade turns into
 * streams. The shared `status` and `error` are not selected here; the two flags tell which of the
 * reads has failed.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  campanhaDeIndicacaoFeatureKey,
  type CampanhaDeIndicacaoState,
} from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.reducer';

class CampanhaDeIndicacaoSelectors extends BaseSelectors<CampanhaDeIndicacaoState> {
  readonly getCampanhaIndicacaoSelector = this.select(({ data }) => data.campanhaIndicacao);
  readonly getCampanhaNaoLida = this.select(({ data }) => data.campanhaNaoLida);
  readonly getCuponsNaoLidos = this.select(({ data }) => data.cuponsNaoLidos);
  readonly getCampanhaIndicacaoDescontosSelector = this.select(({ data }) => data.cuponsDesconto);
}

export const campanhaDeIndicacaoSelectors = new CampanhaDeIndicacaoSelectors(campanhaDeIndicacaoFeatureKey);
