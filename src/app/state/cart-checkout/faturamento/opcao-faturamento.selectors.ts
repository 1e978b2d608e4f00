import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  opcaoFaturamentoFeatureKey,
  type OpcaoFaturamentoState,
} from '@app/state/cart-checkout/faturamento/opcao-faturamento.reducer';

class OpcaoFaturamentoSelectors extends BaseSelectors<OpcaoFaturamentoState> {
  getFormaFaturamento() {
    return this.select(({ data }) => data?.valorFormaFaturamento);
  }

  getOpcaoFaturamentoSelecionada() {
    return this.select(({ opcaoFaturamentoSelecionada }) => opcaoFaturamentoSelecionada);
  }
}

export const opcaoFaturamentoSelectors = new OpcaoFaturamentoSelectors(opcaoFaturamentoFeatureKey);
