/*
 * Defines the three actions of one loading cycle: the request, its success with the sections and
 * its failure with the API error. The effects answer the first with one of the others, and the
 * reducer handles all three.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';

export const ConfiguracaoOmnichannelActions = {
  loadConfiguracaoOmnichannel: createAction('[Omnichannel Page] Init'),
  loadConfiguracaoOmnichannelSuccess: createAction(
    '[Omnichannel/API] Load Configuracao Omnichannel Success',
    props<{ configuracaoOmnichannel: ConfiguracaoOmnichannel[] }>(),
  ),
  loadConfiguracaoOmnichannelFailure: createAction(
    '[Omnichannel/API] Load Configuracao Omnichannel Failure',
    props<{ error: ApiError }>(),
  ),
};
