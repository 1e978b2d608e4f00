/*
 * Defines the actions for reading discounts, in general or for one purchase, and for checking and
 * storing a promotion code. The answer for a purchase carries the discounts and the code together,
 * so both can change in one step.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CodigoPromocional, type Desconto } from '@app/core/models/desconto';

/**
 * Some type strings differ by a single letter, such as "Get Desconto Failure" for the general read
 * and "Get Descontos Failure" for a purchase. Keep them distinct, because reducers and effects
 * match on them.
 */
export const DescontoActions = {
  /** Reads the discounts that every customer gets. */
  getDescontos: createAction('[Descontos/Page] Get Descontos'),
  getDescontosSuccess: createAction('[Descontos/WS] Get Desconto Success', props<{ descontos: Desconto[] }>()),
  getDescontosFailure: createAction('[Descontos/WS] Get Desconto Failure', props<{ error: ApiError }>()),

  getDescontosCompra: createAction('[Descontos/WS] Get Descontos compra', props<{ compraId: number }>()),
  getDescontosCompraSuccess: createAction(
    '[Descontos/WS] Get Descontos compra Success',
    props<{ descontos: Desconto[]; codigoPromocional: CodigoPromocional }>(),
  ),
  getDescontosCompraFailure: createAction('[Descontos/WS] Get Descontos Failure', props<{ error: ApiError }>()),

  validarCodigo: createAction('[Descontos/WS] Get Validar Codigo', props<{ codigo: string }>()),
  validarCodigoFailure: createAction('[Descontos/WS] Get Validar Codigo Failure', props<{ error: ApiError }>()),
  /** Puts the promotion code into the state. To remove the code, pass the constant `SEM_CODIGO`. */
  setarCodigo: createAction('[Descontos/WS] Setar Somente Codigo', props<{ codigoPromocional: CodigoPromocional }>()),

  resetDescontos: createAction('[Descontos/WS] limpar state de Descontos'),
};
