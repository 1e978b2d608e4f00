/*
 * Stores the available payment methods, the id of the chosen one and the cash amount for change,
 * along with the request status. Loading, success and failure touch neither the choice nor the
 * amount, so both survive a reload of the methods.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type RespostaFormasPagamento } from '@app/core/models/forma-pagamento';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';

export const formaPagamentosFeatureKey = 'FormaPagamentos';

export interface FormaPagamentosState extends BaseState<RespostaFormasPagamento | null, string | null> {
  /**
   * Only the id is kept; the method itself has to be looked up in `data`. Null means that none is
   * chosen.
   */
  formaPagamentoSelecionadaId: number | null;
  /**
   * How much cash the customer will hand over. 0 means that the customer needs no change; null means that the amount
   * isn't known yet.
   */
  valorTroco: number | null;
}

export const initialFormaPagamentosState: FormaPagamentosState = {
  data: null,
  formaPagamentoSelecionadaId: null,
  valorTroco: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Choosing and resetting differ in what they clear. With id 5 and an amount of 100, choosing 7
 * gives 7 and 100, choosing undefined gives null and 100, and a reset gives null for both. `??
 * null` turns undefined into null but would keep an id of 0.
 */
export const formaPagamentosReducer = createReducer(
  initialFormaPagamentosState,
  on(FormaPagamentosActions.getFormaPagamentos, (state): FormaPagamentosState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(FormaPagamentosActions.getFormaPagamentosSuccess, (state, { formas }): FormaPagamentosState => ({
    ...state,
    data: formas,
    status: RequestStatus.SUCCESS,
  })),
  on(FormaPagamentosActions.getFormaPagamentosFailure, (state, { error }): FormaPagamentosState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(FormaPagamentosActions.selectFormaPagamento, (state, { formaPagamentoId }): FormaPagamentosState => ({
    ...state,
    formaPagamentoSelecionadaId: formaPagamentoId ?? null,
  })),
  on(FormaPagamentosActions.resetFormaPagamentoSelecionada, (state): FormaPagamentosState => ({
    ...state,
    formaPagamentoSelecionadaId: null,
    valorTroco: null,
  })),
  on(FormaPagamentosActions.setValorTroco, (state, { valorTroco }): FormaPagamentosState => ({ ...state, valorTroco })),
);
