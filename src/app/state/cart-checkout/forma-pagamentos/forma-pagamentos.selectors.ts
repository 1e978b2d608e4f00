/*
 * Reads the payment state for the rest of the app: the methods on offer, the customer's choice and
 * the values that go with them. The state holds only the id of the choice, so the chosen method is
 * looked up in the loaded list. Before anything is loaded, the values taken from `data` fall back
 * to an empty list, false or null.
 */
import { createSelector } from '@ngrx/store';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  formaPagamentosFeatureKey,
  type FormaPagamentosState,
} from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.reducer';
import { generatePagamentosViewModel } from '@app/state/cart-checkout/forma-pagamentos/pagamentos-view-model';

/**
 * One shared array keeps the reference the same while there is no data. A new `[]` per run would
 * count as a change for whoever compares by reference.
 */
const NENHUMA: FormaPagamento[] = [];

class FormaPagamentosSelectors extends BaseSelectors<FormaPagamentosState> {
  readonly getFormaPagamentos = this.select(({ data }) => data?.formas_pagamento ?? NENHUMA);

  /** Null if no payment method is chosen, or if the store no longer offers the chosen one. */
  readonly getFormaPagamentoSelecionada = this.select(
    ({ data, formaPagamentoSelecionadaId }) =>
      data?.formas_pagamento.find(({ id }) => id === formaPagamentoSelecionadaId) ?? null,
  );

  readonly getRemoverPrePagos = this.select(({ data }) => data?.remover_prepagos ?? false);
  readonly getPagamentosOnline = this.select(({ data }) => data?.pagamentos_online ?? null);
  /**
   * Passes missing data through unchanged, because the view model can only be built from a loaded
   * response.
   */
  readonly getPagamentos = createSelector(this.getData, (formas) => formas && generatePagamentosViewModel(formas));
  readonly getValorTroco = this.select(({ valorTroco }) => valorTroco);
  /**
   * An ERROR status alone isn't enough: if there is data, this gives false and the methods can
   * still be shown.
   */
  readonly isNaoLidas = this.select(({ data, status }) => status === RequestStatus.ERROR && !data);
}

export const formaPagamentosSelectors = new FormaPagamentosSelectors(formaPagamentosFeatureKey);
