/*
 * Defines the NgRx actions for loading the payment methods, choosing one and setting the cash
 * amount for change. Loading runs from a get action to success or failure; the others change the
 * state directly.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type RespostaFormasPagamento } from '@app/core/models/forma-pagamento';

/**
 * `selectFormaPagamento` accepts null or undefined as "no method"; unlike the reset action, it
 * leaves the change amount alone.
 */
export const FormaPagamentosActions = {
  getFormaPagamentos: createAction('[FormasPagamento Page] Get FormaPagamentos'),
  getFormaPagamentosSuccess: createAction(
    '[FormasPagamento/API] Get FormaPagamentos Success',
    props<{ formas: RespostaFormasPagamento }>(),
  ),
  getFormaPagamentosFailure: createAction(
    '[FormasPagamento/API] Get FormaPagamentos Failure',
    props<{ error: ApiError }>(),
  ),

  selectFormaPagamento: createAction(
    '[Select Effects] Select FormaPagamento',
    props<{ formaPagamentoId: number | null | undefined }>(),
  ),
  resetFormaPagamentoSelecionada: createAction('[Reset Effects] reset FormaPagamento selecionada'),
  setValorTroco: createAction('[FormasPagamento/Troco] Definir valor para Troco', props<{ valorTroco: number }>()),
};
