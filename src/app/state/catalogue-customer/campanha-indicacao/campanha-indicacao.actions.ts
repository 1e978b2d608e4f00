/*
 * Defines the actions for reading the referral campaign and its discount coupons. Each read has a
 * request, a success and a failure action: the effects answer the request with one of the other
 * two, and the reducer stores the outcome.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CampanhaIndicacao, type DescontoIndicacao } from '@app/core/models/campanha-indicacao';

/**
 * The requests carry no data, because the effects add the `filial` themselves.
 */
export const CampanhaDeIndicacaoActions = {
  getCampanhaIndicacao: createAction('[Convide Amigos - Page] get Campanha Indicacao'),
  getCampanhaIndicacaoSuccess: createAction(
    '[Convide Amigos - Page] get Campanha Indicacao Success',
    props<{ campanhaIndicacao: CampanhaIndicacao }>(),
  ),
  getCampanhaIndicacaoFailure: createAction(
    '[Convide Amigos - Page] get Campanha Indicacao Failure',
    props<{ error: ApiError }>(),
  ),

  getDescontosIndicacao: createAction('[Convide Amigos - Page] get descontos Indicacao'),
  getDescontosIndicacaoSuccess: createAction(
    '[Convide Amigos - Page] get descontos Indicacao Success',
    props<{ cuponsDesconto: DescontoIndicacao[] }>(),
  ),
  getDescontosIndicacaoFailure: createAction(
    '[Convide Amigos - Page] get descontos Indicacao Failure',
    props<{ error: ApiError }>(),
  ),
};
