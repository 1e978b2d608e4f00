/*
 * Keeps the departments with the status of their latest request. Starting a load and failing both
 * copy the old state, so departments that were loaded before stay visible; only a success replaces
 * them.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ClassificacaoMercadologicaActions } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.actions';

export const classificacaoMercadologicaFeatureKey = 'classificacao-mercadologica';

/**
 * The error is kept as the server's message, not as an `ApiError`. It can be null after a failure
 * too, if the server sent no message, so `status` is what tells whether the load failed.
 */
export type ClassificacaoMercadologicaState = BaseState<{ arvore: ClassificacaoMercadologica[] }, string | null>;

export const initialClassificacaoMercadologicaState: ClassificacaoMercadologicaState = {
  data: { arvore: [] },
  status: RequestStatus.PENDING,
  error: null,
};

export const classificacaoMercadologicaReducer = createReducer(
  initialClassificacaoMercadologicaState,
  on(ClassificacaoMercadologicaActions.loadArvore, (state): ClassificacaoMercadologicaState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ClassificacaoMercadologicaActions.loadArvoreSuccess, (_, { arvore }): ClassificacaoMercadologicaState => ({
    data: { arvore },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ClassificacaoMercadologicaActions.loadArvoreFailure, (state, { error }): ClassificacaoMercadologicaState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
