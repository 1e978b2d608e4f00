import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ClassificacaoMercadologicaActions } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.actions';

export const classificacaoMercadologicaFeatureKey = 'classificacao-mercadologica';

/** The departments, each with its sections. */
export interface ClassificacaoMercadologicaState extends BaseState<
  { arvore: ClassificacaoMercadologica[] },
  string | null
> {
  /** Asked for, and not answered yet: they may come after a failure too. */
  esperada: boolean;
}

export const initialClassificacaoMercadologicaState: ClassificacaoMercadologicaState = {
  data: { arvore: [] },
  esperada: false,
  status: RequestStatus.PENDING,
  error: null,
};

export const classificacaoMercadologicaReducer = createReducer(
  initialClassificacaoMercadologicaState,
  on(ClassificacaoMercadologicaActions.loadArvore, (state): ClassificacaoMercadologicaState => ({
    ...state,
    esperada: true,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ClassificacaoMercadologicaActions.loadArvoreSuccess, (_, { arvore }): ClassificacaoMercadologicaState => ({
    data: { arvore },
    esperada: false,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ClassificacaoMercadologicaActions.loadArvoreFailure, (state, { error }): ClassificacaoMercadologicaState => ({
    ...state,
    esperada: isIncerta(error),
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
