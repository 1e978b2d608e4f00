/*
 * Defines the two events through which `parametrosReducer` receives loaded parameters and the
 * number of attempts made.
 */
import { createAction, props } from '@ngrx/store';
import { type Parametros } from '@app/core/models/parametros';

export const ParametrosActions = {
  loadParametrosSuccess: createAction('[Filial/API] Load Parametros Success', props<{ parametros: Parametros }>()),
  setTentativasRealizadas: createAction('[Filial Page] Set Tentativas Realizadas', props<{ tentativas: number }>()),
};
