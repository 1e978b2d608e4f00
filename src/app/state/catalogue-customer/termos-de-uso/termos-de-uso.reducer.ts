/*
 * Keeps the terms of use together with two separate kinds of progress: `status` for reading them,
 * `aprovando` for approving them. Both kinds share `error`, so a success of either clears a
 * message left by the other. The question whether an approval is pending changes nothing here
 * until its answer arrives.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type TermosUso } from '@app/core/models/termos-uso';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { TermosDeUsoActions } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.actions';

export const termosDeUsoFeatureKey = 'termos-de-uso';

/** `status` belongs to the request for the terms, not to their approval. */
export interface TermosDeUsoState extends BaseState<TermosUso | null, string | null> {
  /** True if the customer must still accept the current terms. */
  aprovacaoPendente: boolean;
  /**
   * Set as soon as the approval is dispatched, so it is also true while the approval still waits
   * for the terms or the branch.
   */
  aprovando: boolean;
}

export const initialTermosDeUsoState: TermosDeUsoState = {
  data: null,
  aprovacaoPendente: false,
  aprovando: false,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * The success of an approval carries no `aprovacaoPendente`, so the default turns a pending true
 * into false. A failed approval leaves the flag as it was, and a failed read keeps the terms that
 * were read before.
 */
export const termosDeUsoReducer = createReducer(
  initialTermosDeUsoState,
  on(TermosDeUsoActions.getTermosUso, (state): TermosDeUsoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(TermosDeUsoActions.aprovarTermosUso, (state): TermosDeUsoState => ({ ...state, aprovando: true, error: null })),
  on(TermosDeUsoActions.getTermosUsoSuccess, (state, { TermosUso }): TermosDeUsoState => ({
    ...state,
    data: TermosUso,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(TermosDeUsoActions.getAprovacaoTermosUsoSuccess, (state, { aprovacaoPendente = false }): TermosDeUsoState => ({
    ...state,
    aprovacaoPendente,
    aprovando: false,
    error: null,
  })),
  on(TermosDeUsoActions.getAprovacaoTermosUsoFailure, (state, { error }): TermosDeUsoState => ({
    ...state,
    aprovando: false,
    error: mensagemDoServidor(error),
  })),
  on(TermosDeUsoActions.getTermosUsoFailure, (state, { error }): TermosDeUsoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
