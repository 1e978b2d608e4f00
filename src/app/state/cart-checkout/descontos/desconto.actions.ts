import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CodigoPromocional, type Desconto, type DescontosFrete } from '@app/core/models/desconto';

export const DescontoActions = {
  /** What the branch grants. */
  getDescontos: createAction('[Descontos/Page] Get Descontos'),
  getDescontosSuccess: createAction('[Descontos/WS] Get Desconto Success', props<{ descontos: Desconto[] }>()),
  getDescontosFailure: createAction('[Descontos/WS] Get Desconto Failure', props<{ error: ApiError }>()),

  /** What a purchase is granted. */
  getDescontosCompra: createAction('[Descontos/WS] Get Descontos compra', props<{ compraId: number }>()),
  getDescontosCompraSuccess: createAction(
    '[Descontos/WS] Get Descontos compra Success',
    props<{ descontos: Desconto[]; descontosFrete: DescontosFrete | null }>(),
  ),
  getDescontosCompraFailure: createAction('[Descontos/WS] Get Descontos Failure', props<{ error: ApiError }>()),

  validarCodigo: createAction('[Descontos/WS] Get Validar Codigo', props<{ codigo: string }>()),
  codigoValido: createAction(
    '[Descontos/WS] Get Validar Codigo Success Codigo Valido',
    props<{ codigo: string; descontosValidados: Desconto[] }>(),
  ),
  codigoInvalido: createAction(
    '[Descontos/WS] Get Validar Codigo Success Codigo Invalido',
    props<{ codigo: null; descontosValidados: Desconto[] }>(),
  ),
  codigoFreteValido: createAction(
    '[Descontos/WS] Get Validar Codigo Frete Success Codigo Valido',
    props<{ codigo: string; descontosValidados: Desconto[]; descontoFrete: number }>(),
  ),
  validarCodigoFailure: createAction('[Descontos/WS] Get Validar Codigo Failure', props<{ error: ApiError }>()),
  removerCodigo: createAction('[Descontos/WS] Get Remover Codigo', props<{ codigo: string }>()),
  setarCodigo: createAction('[Descontos/WS] Setar Somente Codigo', props<{ codigoPromocional: CodigoPromocional }>()),

  resetDescontos: createAction('[Descontos/WS] limpar state de Descontos'),
};
