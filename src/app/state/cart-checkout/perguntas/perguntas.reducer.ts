import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';

export const perguntasFeatureKey = 'perguntas';

export interface PerguntasState extends BaseState<EntityState<Pergunta>, string | null> {
  /** True once the app knows which questions the store asks, even if there are none. */
  conhecidas: boolean;
  pulouPerguntas: boolean;
}

export const perguntasAdapter = createEntityAdapter<Pergunta>();
const { selectAll } = perguntasAdapter.getSelectors();

export const initialPerguntasState: PerguntasState = {
  data: perguntasAdapter.getInitialState(),
  conhecidas: false,
  pulouPerguntas: false,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Gives each question its answer from `respostas`, and removes all other answers. Doesn't use the adapter's own `map`,
 * which merges the records: an old answer would stay.
 */
const responder = (state: PerguntasState, respostas: RespostasPerguntas): PerguntasState => ({
  ...state,
  data: perguntasAdapter.setAll(
    selectAll(state.data).map(({ cliente_pergunta_resposta: _anterior, ...pergunta }) => {
      const resposta = respostas[pergunta.id];
      return resposta
        ? { ...pergunta, cliente_pergunta_resposta: { cliente_pergunta_id: pergunta.id, resposta } }
        : pergunta;
    }),
    state.data,
  ),
});

export const perguntasReducer = createReducer(
  initialPerguntasState,
  on(PerguntasActions.getPerguntas, (state): PerguntasState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  // Keep the customer's answers: the store doesn't have them yet. Drop the questions that the store no longer asks.
  on(PerguntasActions.getPerguntasSuccess, (state, { perguntas }): PerguntasState => ({
    ...state,
    data: perguntasAdapter.setAll(
      perguntas.map((pergunta) => ({ ...state.data.entities[pergunta.id], ...pergunta })),
      state.data,
    ),
    conhecidas: true,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  // A refusal means that the store has no questions.
  on(PerguntasActions.getPerguntasFailure, (state, { error }): PerguntasState => ({
    ...state,
    ...(isIncerta(error) ? { conhecidas: false } : { conhecidas: true, data: perguntasAdapter.removeAll(state.data) }),
  })),
  on(PerguntasActions.responderPerguntas, PerguntasActions.responderPerguntasResumo, (state, { respostas }) =>
    responder(state, respostas),
  ),
  on(PerguntasActions.limparRespostas, (state) => responder(state, {})),
  on(PerguntasActions.pularPerguntas, (state, { pulouPerguntas }): PerguntasState => ({ ...state, pulouPerguntas })),
  on(
    PerguntasActions.getPerguntasFailure,
    PerguntasActions.salvarRespostasFailure,
    PerguntasActions.responderPerguntasResumoFailure,
    (state, { error }): PerguntasState => ({
      ...state,
      status: RequestStatus.ERROR,
      error: mensagemDoServidor(error),
    }),
  ),
);
