/*
 * Stores the injected frames and the status of their last load.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { InjecaoIframeActions } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.actions';

/**
 * Shared by the module and the selectors, which must agree on it.
 */
export const injecaoIframeFeatureKey = 'injecao_iframe';

export type InjecaoIframeState = BaseState<InjecaoIframe[], string | null>;

export const initialInjecaoIframeState: InjecaoIframeState = { data: [], status: RequestStatus.PENDING, error: null };

/**
 * The frames stay in place while a new load runs or after it fails, so their buttons don't vanish
 * in between. Only a success replaces them, and it replaces the whole list.
 */
export const injecaoIframeReducer = createReducer(
  initialInjecaoIframeState,
  on(InjecaoIframeActions.getIframes, (state): InjecaoIframeState => ({ ...state, status: RequestStatus.LOADING })),
  on(InjecaoIframeActions.getIframesSuccess, (state, { iframes }): InjecaoIframeState => ({
    ...state,
    data: iframes,
    status: RequestStatus.SUCCESS,
  })),
  on(InjecaoIframeActions.getIframesFailure, (state, { error }): InjecaoIframeState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
