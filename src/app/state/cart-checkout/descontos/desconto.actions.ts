import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CodigoPromocional, type Desconto } from '@app/core/models/desconto';

export const DescontoActions = {
  /** Reads the discounts that every customer gets. For pages that are shown before there is a purchase. */
  getDescontos: createAction('[Descontos/Page] Get Descontos'),
  getDescontosSuccess: createAction('[Descontos/WS] Get Desconto Success', props<{ descontos: Desconto[] }>()),
  getDescontosFailure: createAction('[Descontos/WS] Get Desconto Failure', props<{ error: ApiError }>()),

  /** Reads the discounts of a purchase, which depend on its payment method and promotion code. */
  getDescontosCompra: createAction('[Descontos/WS] Get Descontos compra', props<{ compraId: number }>()),
  getDescontosCompraSuccess: createAction(
    '[Descontos/WS] Get Descontos compra Success',
    props<{ descontos: Desconto[]; codigoPromocional: CodigoPromocional }>(),
  ),
  getDescontosCompraFailure: createAction('[Descontos/WS] Get Descontos Failure', props<{ error: ApiError }>()),

  /** Asks the store whether the promotion code that the customer has typed is valid. */
  validarCodigo: createAction('[Descontos/WS] Get Validar Codigo', props<{ codigo: string }>()),
  validarCodigoFailure: createAction('[Descontos/WS] Get Validar Codigo Failure', props<{ error: ApiError }>()),
  /** Replaces the promotion code in use. `SEM_CODIGO` removes the code. */
  setarCodigo: createAction('[Descontos/WS] Setar Somente Codigo', props<{ codigoPromocional: CodigoPromocional }>()),

  resetDescontos: createAction('[Descontos/WS] limpar state de Descontos'),
};
