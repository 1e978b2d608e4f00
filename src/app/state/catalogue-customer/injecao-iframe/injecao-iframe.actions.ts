/*
 * Names the load of the frames and its two outcomes. The frames in the success action have already
 * been through the effect, so `icone_botao` is a whole address or empty.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { type TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';

export const InjecaoIframeActions = {
  getIframes: createAction('[Iframe/Menu] Load Iframes Menu', props<{ dispositivo: TipoDispositivo }>()),
  getIframesSuccess: createAction('[Iframe/API] Load Iframes Menu Success', props<{ iframes: InjecaoIframe[] }>()),
  getIframesFailure: createAction('[Iframe/API] Load Iframes Menu Failure', props<{ error: ApiError }>()),
};
