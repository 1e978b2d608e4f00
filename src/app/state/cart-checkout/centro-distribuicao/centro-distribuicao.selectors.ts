import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  centroDistribuicaoFeatureKey,
  type CentroDistribuicaoState,
} from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.reducer';

class CentroDistribuicaoSelectors extends BaseSelectors<CentroDistribuicaoState> {
  getCentrosDistribuicao() {
    return this.select(({ data }) => data.cds);
  }

  getCdSelecionado() {
    return this.select(({ data }) => data.cdSelecionado);
  }

  getDestino() {
    return this.select(({ data }) => data.destino);
  }

  isLojaAutonoma() {
    return this.select(({ data }) => Boolean(data.cdSelecionado?.loja_autonoma));
  }

  isConfirmado() {
    return this.select(({ data }) => data.cdConfirmado);
  }

  possuiLojaAutonoma() {
    return this.select(({ data }) => data.possuiLojaAutonoma);
  }
}

export const centroDistribuicaoSelectors = new CentroDistribuicaoSelectors(centroDistribuicaoFeatureKey);
