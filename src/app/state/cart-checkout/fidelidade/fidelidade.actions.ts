/*
 * Defines the NgRx actions for the loyalty discounts of a purchase: request, success, failure and
 * reset. The effects answer a request, and the reset both clears the stored discounts and ends a
 * request that is still running.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type DescontoFidelidade } from '@app/core/models/desconto';

/**
 * A success may carry null: the answer arrived, but it held no discount.
 */
export const FidelidadeActions = {
  getDescontosFidelidadeCompra: createAction(
    '[Descontos Fidelidade/WS] Get descontos de fidelidade compra',
    props<{ compraId: number }>(),
  ),
  getDescontosFidelidadeCompraSuccess: createAction(
    '[Descontos Fidelidade/WS] Get descontos de fidelidade compra Success',
    props<{ descontoFidelidade: DescontoFidelidade | null }>(),
  ),
  getDescontosFidelidadeCompraFailure: createAction(
    '[Descontos Fidelidade/WS] Get descontos de fidelidade compra Failure',
    props<{ error: ApiError }>(),
  ),
  resetDescontosFidelidadeCompra: createAction('[Descontos Fidelidade/WS] reset descontos de fidelidade compra'),
};
