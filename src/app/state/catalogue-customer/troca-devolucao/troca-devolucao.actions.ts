/*
 * Defines the request for the purchase that an exchange or return is about, and the two outcomes
 * with which the effect answers it.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CompraTrocaDevolucao } from '@app/core/models/compra';

export const TrocaDevolucaoActions = {
  getCompra: createAction('[TrocaDevolucao Page] Get Compra', props<{ compraId: number }>()),
  getCompraSuccess: createAction('[TrocaDevolucao/API] Get Compra Success', props<{ compra: CompraTrocaDevolucao }>()),
  getCompraFailure: createAction('[TrocaDevolucao/API] Get Compra Failure', props<{ error: ApiError }>()),
};
