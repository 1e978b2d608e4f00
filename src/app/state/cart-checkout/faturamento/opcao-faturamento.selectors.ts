import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  opcaoFaturamentoFeatureKey,
  type OpcaoFaturamentoState,
} from '@app/state/cart-checkout/faturamento/opcao-faturamento.reducer';

class OpcaoFaturamentoSelectors extends BaseSelectors<OpcaoFaturamentoState> {
  getFormaFaturamento() {
    return this.select(({ data }) => data?.valorFormaFaturamento);
  }

  getFaturamentoPadrao() {
    return this.select(({ data }) => data?.valorFaturamentoPadrao);
  }

  getOpcaoFaturamentoSelecionada() {
    return this.select(({ opcaoFaturamentoSelecionada }) => opcaoFaturamentoSelecionada);
  }
}

export const opcaoFaturamentoSelectors = new OpcaoFaturamentoSelectors(opcaoFaturamentoFeatureKey);
