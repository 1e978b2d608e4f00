/*
 * Reads the recipe state for the facade, and gives the effects the last loaded page.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import { receitasFeatureKey, type ReceitasState } from '@app/state/catalogue-customer/receitas/receitas.reducer';

class ReceitasSelectors extends BaseSelectors<ReceitasState> {
  readonly getReceita = this.select(({ data }) => data.receita);
  readonly getReceitas = this.select(({ data }) => data.receitas);
  readonly isLoadingLista = this.select(({ statusLista }) => statusLista === RequestStatus.LOADING);

  /**
   * True only if loading failed and there is nothing to show. When a later page fails, the recipes
   * before it remain and this stays false.
   */
  readonly getReceitasNaoLidas = this.select(
    ({ statusLista, data }) => statusLista === RequestStatus.ERROR && !data.receitas.length,
  );

  readonly getPagina = this.select(({ data }) => data.pagina);
}

export const receitasSelectors = new ReceitasSelectors(receitasFeatureKey);
