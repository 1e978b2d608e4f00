import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  colecaoAdapter,
  colecaoFeatureKey,
  type ColecaoState,
} from '@app/state/catalogue-customer/colecao/colecao.reducer';

const { selectAll } = colecaoAdapter.getSelectors();

class ColecaoSelectors extends BaseSelectors<ColecaoState> {
  getAllColecoes() {
    return this.select(({ entities }) => entities);
  }

  getAllColecoesArray() {
    return this.select(selectAll);
  }

  getColecoesSelecionadaId() {
    return this.select(({ colecaoSelecionadaId }) => colecaoSelecionadaId);
  }

  getColecoesSelecionada() {
    return this.select(({ colecaoSelecionadaId: id, entities }) => (id !== null && entities[id]) || null);
  }
}

export const colecaoSelectors = new ColecaoSelectors(colecaoFeatureKey);
