/*
 * Defines the messages that the facade, the effects and the reducer exchange about the terms of
 * use. Reading the terms has a success and a failure of its own. Asking whether an approval is
 * pending and giving the approval share one success and one failure, so whoever handles these two
 * must cope with both origins.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type TermosUso } from '@app/core/models/termos-uso';

export const TermosDeUsoActions = {
  getTermosUso: createAction('[TermosUso/API] Get Termos Uso'),
  getTermosUsoSuccess: createAction('[TermosUso/API] Get Termos Uso Success', props<{ TermosUso: TermosUso }>()),
  getTermosUsoFailure: createAction('[TermosUso/API] Get Termos Uso Failure', props<{ error: ApiError }>()),

  getAprovacaoPendente: createAction('[TermosUso/API] Get Aprovacao Pendente'),
  aprovarTermosUso: createAction('[TermosUso/API] Aprovar termos de uso'),
  /**
   * Reports the success of `getAprovacaoPendente` or `aprovarTermosUso`. `aprovacaoPendente` is absent after
   * `aprovarTermosUso`, because the customer has accepted the terms.
   */
  getAprovacaoTermosUsoSuccess: createAction(
    '[TermosUso/API] Get Aprovacao Termos Uso Success',
    props<{ aprovacaoPendente?: boolean; aprovarTermosUso?: unknown }>(),
  ),
  getAprovacaoTermosUsoFailure: createAction(
    '[TermosUso/API] Get Aprovacao Termos Uso Failure',
    props<{ error: ApiError }>(),
  ),
};
