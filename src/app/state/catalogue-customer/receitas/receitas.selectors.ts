import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { receitasFeatureKey, type ReceitasState } from '@app/state/catalogue-customer/receitas/receitas.reducer';

class ReceitasSelectors extends BaseSelectors<ReceitasState> {
  getReceita() {
    return this.select(({ data }) => data.receita);
  }

  getReceitas() {
    return this.select(({ data }) => data.receitas);
  }

  isLoadingLista() {
    return this.select(({ statusLista }) => statusLista === RequestStatus.LOADING);
  }

  getReceitasNaoLidas() {
    return this.select(({ statusLista, data }) => statusLista === RequestStatus.ERROR && !data.receitas.length);
  }

  getPagina() {
    return this.select(({ data }) => data.pagina);
  }
}

export const receitasSelectors = new ReceitasSelectors(receitasFeatureKey);
