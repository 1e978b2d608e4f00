/*
 * Keeps the visitor's session id in the state, along with the status and error of the request for
 * it.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';

export const sessaoFeatureKey = 'sessao';

export type SessaoState = BaseState<{ sessaoId: string } | null, string>;

/**
 * `data` is null until the first id arrives.
 */
export const initialSessaoState: SessaoState = { data: null, status: RequestStatus.PENDING, error: '' };

/**
 * `init` and a failure keep the former `data`, so an earlier id remains in the state. Only a
 * success replaces it. A failure without a server message leaves an empty text, because `error`
 * can't be null here.
 */
export const sessaoReducer = createReducer(
  initialSessaoState,
  on(SessaoActions.init, (state): SessaoState => ({ ...state, status: RequestStatus.LOADING, error: '' })),
  on(SessaoActions.loadSessaoSuccess, (_, { sessaoId }): SessaoState => ({
    data: { sessaoId },
    status: RequestStatus.SUCCESS,
    error: '',
  })),
  on(SessaoActions.loadSessaoFailure, (state, { error }): SessaoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error) ?? '',
  })),
);
