import { createSelector } from '@ngrx/store';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  formaPagamentosFeatureKey,
  type FormaPagamentosState,
} from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.reducer';
import { generatePagamentosViewModel } from '@app/state/cart-checkout/forma-pagamentos/pagamentos-view-model';

const NENHUMA: FormaPagamento[] = [];

class FormaPagamentosSelectors extends BaseSelectors<FormaPagamentosState> {
  getFormaPagamentos() {
    return this.select(({ data }) => data?.formas_pagamento ?? NENHUMA);
  }

  /**
   * The chosen payment method. Null if there is none, or if the store no longer offers it, e.g. for another type of
   * delivery.
   */
  getFormaPagamentoSelecionada() {
    return this.select(
      ({ data, formaPagamentoSelecionadaId }) =>
        data?.formas_pagamento.find(({ id }) => id === formaPagamentoSelecionadaId) ?? null,
    );
  }

  getRemoverPrePagos() {
    return this.select(({ data }) => data?.remover_prepagos ?? false);
  }

  getPagamentosOnline() {
    return this.select(({ data }) => data?.pagamentos_online ?? null);
  }

  getPagamentosEntrega() {
    return this.select(({ data }) => data?.pagamentos_na_entrega ?? null);
  }

  getPagamentos() {
    return createSelector(this.getData(), (formas) => formas && generatePagamentosViewModel(formas));
  }

  getValorTroco() {
    return this.select(({ valorTroco }) => valorTroco);
  }

  isNaoLidas() {
    return this.select(({ data, status }) => status === RequestStatus.ERROR && !data);
  }
}

export const formaPagamentosSelectors = new FormaPagamentosSelectors(formaPagamentosFeatureKey);
