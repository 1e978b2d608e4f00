/*
 * Derives the list of collections and the selected one from the entity state.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  colecaoAdapter,
  colecaoFeatureKey,
  type ColecaoState,
} from '@app/state/catalogue-customer/colecao/colecao.reducer';

const { selectAll } = colecaoAdapter.getSelectors();

class ColecaoSelectors extends BaseSelectors<ColecaoState> {
  readonly getAllColecoesArray = this.select(selectAll);

  /**
   * The id '12' from a URL finds the entity 12, because object keys are strings. An unknown id
   * gives null, not undefined.
   */
  readonly getColecoesSelecionada = this.select(
    ({ colecaoSelecionadaId: id, entities }) => (id !== null && entities[id]) || null,
  );
}

export const colecaoSelectors = new ColecaoSelectors(colecaoFeatureKey);
