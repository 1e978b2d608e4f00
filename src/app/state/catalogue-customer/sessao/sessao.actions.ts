/*
 * Defines the events of a visitor's session: beginning a new one, resuming a stored one, and the
 * outcome of requesting an id.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';

export const SessaoActions = {
  init: createAction('[Sessao Page] Init'),
  /** Reads the cart of the visitor's stored session. */
  retomar: createAction('[Sessao Page] Retomar'),
  loadSessaoSuccess: createAction('[Sessao/API] Load Sessao Success', props<{ sessaoId: string }>()),
  loadSessaoFailure: createAction('[Sessao/API] Load Sessao Failure', props<{ error: ApiError }>()),
};
