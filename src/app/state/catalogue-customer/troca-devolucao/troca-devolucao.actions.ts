import { createAction, props } from '@ngrx/store';
import { type ApiError, type WsResponse } from '@app/core/models/api';
import { type CompraTrocaDevolucao, type SolicitacaoTrocaDevolucao } from '@app/core/models/compra';

export const TrocaDevolucaoActions = {
  getCompra: createAction('[TrocaDevolucao Page] Get Compra', props<{ compraId: number }>()),
  getCompraSuccess: createAction('[TrocaDevolucao/API] Get Compra Success', props<{ compra: CompraTrocaDevolucao }>()),
  getCompraFailure: createAction('[TrocaDevolucao/API] Get Compra Failure', props<{ error: ApiError }>()),

  confirmaTrocaDevolucao: createAction(
    '[TrocaDevolucao Page] confirma troca devolução',
    props<{ payload: SolicitacaoTrocaDevolucao }>(),
  ),
  confirmaTrocaDevolucaoSuccess: createAction(
    '[TrocaDevolucao/API] confirma troca devolução Success',
    props<{ pedido: WsResponse }>(),
  ),
  confirmaTrocaDevolucaoFailure: createAction(
    '[TrocaDevolucao/API] confirma troca devolução Failure',
    props<{ error: ApiError }>(),
  ),
};
