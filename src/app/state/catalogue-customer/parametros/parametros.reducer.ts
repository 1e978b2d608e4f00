/*
 * Keeps the store's parameters and the count of failed payments in one state. The two actions
 * change separate parts, so neither overwrites the other's value.
 */
import { createReducer, on } from '@ngrx/store';
import { isNil, omitBy } from 'es-toolkit';
import { type Parametros } from '@app/core/models/parametros';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';

export const parametrosFeatureKey = 'parametros';

export interface ParametrosState extends BaseState<Parametros | null, null> {
  /** The number of online payments that have failed. */
  tentativasRealizadas: number | null;
}

/**
 * `data` stays null until the first load, which is how readers tell "not loaded" from a parameter
 * that is off.
 */
export const initialParametrosState: ParametrosState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
  tentativasRealizadas: null,
};

/** The default values for parameters that the store doesn't send. */
const PADROES: Parametros = {
  exige_autenticacao: false,
  multiplos_cds: false,
  selecao_cd_obrigatorio: false,
  permitir_carrinho_anonimo: false,
  limite_tentativas_pre_pago: 0,
  pin_ativo: false,
};

/**
 * Null values are dropped before the merge, because they would otherwise replace the defaults: `{
 * pin_ativo: null, multiplos_cds: true }` ends up with `pin_ativo` false and `multiplos_cds` true.
 */
export const parametrosReducer = createReducer(
  initialParametrosState,
  on(ParametrosActions.loadParametrosSuccess, (state, { parametros }): ParametrosState => ({
    ...state,
    data: { ...PADROES, ...omitBy(parametros ?? {}, isNil) },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ParametrosActions.setTentativasRealizadas, (state, { tentativas }): ParametrosState => ({
    ...state,
    tentativasRealizadas: tentativas,
  })),
);
