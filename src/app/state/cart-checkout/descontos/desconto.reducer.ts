/*
 * Keeps the discounts and the promotion code, and derives the next state from each discount
 * action. A new read clears the error but leaves the old discounts in place until an answer
 * arrives. Reading discounts and checking a code are tracked separately, because the two can
 * overlap.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type CodigoPromocional, type Desconto } from '@app/core/models/desconto';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { SEM_CODIGO } from '@app/state/cart-checkout/descontos/codigo-promocional';
import { DescontoActions } from '@app/state/cart-checkout/descontos/desconto.actions';

export const descontoFeatureKey = 'desconto';

export interface DescontoState extends BaseState<Desconto[], string | null> {
  /**
   * `SEM_CODIGO` stands for no code, so readers need no null check. A purchase's answer overwrites
   * this field too, because the code is checked again with each of these reads.
   */
  codigoPromocional: CodigoPromocional;
  /** True while the store checks a promotion code. `status` tells only whether the discounts are being read. */
  validandoCodigo: boolean;
}

/**
 * Also the state after a reset, which therefore ends a running code check as well.
 */
export const initialDescontoState: DescontoState = {
  data: [],
  codigoPromocional: SEM_CODIGO,
  validandoCodigo: false,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Example of an overlap: `getDescontos` sets LOADING, then `validarCodigo` sets `validandoCodigo`.
 * When the discounts arrive, `status` becomes SUCCESS, but the selector `isLoading` stays true
 * until `setarCodigo` or `validarCodigoFailure` clears the flag.
 */
export const descontoReducer = createReducer(
  initialDescontoState,
  on(DescontoActions.getDescontos, DescontoActions.getDescontosCompra, (state): DescontoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(DescontoActions.getDescontosSuccess, (state, { descontos }): DescontoState => ({
    ...state,
    data: descontos,
    status: RequestStatus.SUCCESS,
  })),
  on(DescontoActions.getDescontosCompraSuccess, (state, { descontos, codigoPromocional }): DescontoState => ({
    ...state,
    data: descontos,
    codigoPromocional,
    status: RequestStatus.SUCCESS,
  })),
  on(DescontoActions.getDescontosFailure, (state, { error }): DescontoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  // If the discounts can't be read, keep only those of the promotion code: the others may belong to a payment method
  // that is no longer selected.
  on(DescontoActions.getDescontosCompraFailure, (state, { error }): DescontoState => ({
    ...state,
    data: state.codigoPromocional.descontoFrete ? [] : state.codigoPromocional.descontosCodigoPromocional,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  on(DescontoActions.validarCodigo, (state): DescontoState => ({ ...state, validandoCodigo: true })),
  on(DescontoActions.validarCodigoFailure, (state): DescontoState => ({ ...state, validandoCodigo: false })),
  on(DescontoActions.setarCodigo, (state, { codigoPromocional }): DescontoState => ({
    ...state,
    codigoPromocional,
    validandoCodigo: false,
  })),
  on(DescontoActions.resetDescontos, () => initialDescontoState),
);
