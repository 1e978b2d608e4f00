import { BaseSelectors } from '@app/state/base/base-selectors';
import { receitasFeatureKey, type ReceitasState } from '@app/state/catalogue-customer/receitas/receitas.reducer';

class ReceitasSelectors extends BaseSelectors<ReceitasState> {
  getReceita() {
    return this.select(({ data }) => data.receita);
  }

  getReceitas() {
    return this.select(({ data }) => data.receitas);
  }

  getPagina() {
    return this.select(({ data }) => data.pagina);
  }
}

export const receitasSelectors = new ReceitasSelectors(receitasFeatureKey);
