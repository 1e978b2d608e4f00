/*
 * Reads the invoicing state for the facade, on top of the request selectors inherited from
 * `BaseSelectors`.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  opcaoFaturamentoFeatureKey,
  type OpcaoFaturamentoState,
} from '@app/state/cart-checkout/faturamento/opcao-faturamento.reducer';

class OpcaoFaturamentoSelectors extends BaseSelectors<OpcaoFaturamentoState> {
  /**
   * `data` is null before the first success, so the result is then undefined, not null.
   */
  readonly getFormaFaturamento = this.select(({ data }) => data?.valorFormaFaturamento);

  readonly getOpcaoFaturamentoSelecionada = this.select(
    ({ opcaoFaturamentoSelecionada }) => opcaoFaturamentoSelecionada,
  );
}

export const opcaoFaturamentoSelectors = new OpcaoFaturamentoSelectors(opcaoFaturamentoFeatureKey);
