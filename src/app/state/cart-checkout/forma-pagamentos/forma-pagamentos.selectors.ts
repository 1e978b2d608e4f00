import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  formaPagamentosAdapter,
  formaPagamentosFeatureKey,
  type FormaPagamentosState,
} from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.reducer';

const { selectAll } = formaPagamentosAdapter.getSelectors();

class FormaPagamentosSelectors extends BaseSelectors<FormaPagamentosState> {
  getFormaPagamentoSelecionadoId() {
    return this.select(({ formaPagamentoSelecionadaId }) => formaPagamentoSelecionadaId);
  }

  getFormaPagamentos() {
    return this.select(selectAll);
  }

  getRemoverPrePagos() {
    return this.select(({ removerPrepagos }) => removerPrepagos);
  }

  getValorTroco() {
    return this.select(({ valorTroco }) => valorTroco);
  }

  /** One that isn't among the methods, as another type of delivery has others, counts as none. */
  getFormaPagamentoSelecionada() {
    return this.select(({ formaPagamentoSelecionadaId: id, entities }) =>
      id === null ? null : (entities[id] ?? null),
    );
  }

  getPermiteSelecaoManual() {
    return this.select(({ permiteSelecaoManual }) => permiteSelecaoManual);
  }

  getBandeiraNaoAtendida() {
    return this.select(({ bandeiraNaoAtendida }) => bandeiraNaoAtendida ?? false);
  }

  getPagamentosOnline() {
    return this.select(({ pagamentosOnline }) => pagamentosOnline);
  }

  getPagamentosEntrega() {
    return this.select(({ pagamentoEntrega }) => pagamentoEntrega);
  }

  isNaoLidas() {
    return this.select(({ naoLidas, pagamentos }) => naoLidas && !pagamentos);
  }

  /** It can be asked for again: the store hasn't refused the card. */
  isBandeiraNaoLida() {
    return this.select(({ bandeiraNaoLida }) => bandeiraNaoLida);
  }

  getPagamentos() {
    return this.select(({ pagamentos }) => pagamentos);
  }
}

export const formaPagamentosSelectors = new FormaPagamentosSelectors(formaPagamentosFeatureKey);
