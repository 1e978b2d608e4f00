/*
 * Keeps the sections of the omnichannel home page together with the status of their request. The
 * state goes from `PENDING` to `LOADING`, and then to `SUCCESS` or `ERROR`; a new load starts
 * again at `LOADING`.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ConfiguracaoOmnichannelActions } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.actions';

export const configuracaoOmnichannelFeatureKey = 'configuracao-omnichannel';

export type ConfiguracaoOmnichannelState = BaseState<ConfiguracaoOmnichannel[] | null, string | null>;

export const initialConfiguracaoOmnichannelState: ConfiguracaoOmnichannelState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Loading keeps the earlier `data`, so sections already shown can stay while new ones are read. A
 * failure sets `data` to `null`, so old sections never stand beside an error. Success and failure
 * replace all three fields and therefore ignore the previous state.
 */
export const configuracaoOmnichannelReducer = createReducer(
  initialConfiguracaoOmnichannelState,
  on(ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannel, (state): ConfiguracaoOmnichannelState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(
    ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannelSuccess,
    (_, { configuracaoOmnichannel }): ConfiguracaoOmnichannelState => ({
      data: configuracaoOmnichannel,
      status: RequestStatus.SUCCESS,
      error: null,
    }),
  ),
  on(
    ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannelFailure,
    (_, { error }): ConfiguracaoOmnichannelState => ({
      data: null,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
);
