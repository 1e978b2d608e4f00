import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';

export const PerguntasActions = {
  getPerguntas: createAction('[Perguntas Page] Get perguntas'),
  getPerguntasSuccess: createAction('[Perguntas/API] Get Perguntas Success', props<{ perguntas: Pergunta[] }>()),
  getPerguntasFailure: createAction('[Perguntas/API] Get Perguntas Failure', props<{ error: ApiError }>()),

  /** Saves the customer's answers on the device. The store gets the answers only once the purchase is made. */
  responderPerguntas: createAction('[Perguntas/API] Responder Perguntas', props<{ respostas: RespostasPerguntas }>()),
  pularPerguntas: createAction('[Resumo Compra/Page] Pular Perguntas', props<{ pulouPerguntas: boolean }>()),
  limparRespostas: createAction('[Resumo Compra/Page] Limpar Respostas'),

  /** Sends the customer's saved answers to the store, once the purchase is made. */
  salvarRespostas: createAction('[Resumo Compra/Page] Salvar Respostas', props<{ compraId: number }>()),
  salvarRespostasSuccess: createAction('[Perguntas/API] Salvar Respostas Success', props<{ success: unknown }>()),
  salvarRespostasFailure: createAction('[Perguntas/API] Salvar Respostas Failure', props<{ error: ApiError }>()),

  /** Sends the answers that the customer gives after making the purchase. */
  responderPerguntasResumo: createAction(
    '[Perguntas/API] Salvar Respostas Resumo',
    props<{ respostas: RespostasPerguntas; idCompra: number }>(),
  ),
  responderPerguntasResumoSuccess: createAction(
    '[Perguntas/API] Salvar Respostas Resumo Success',
    props<{ success: unknown; idCompra: number }>(),
  ),
  responderPerguntasResumoFailure: createAction(
    '[Perguntas/API] Salvar Respostas Resumo Failure',
    props<{ error: ApiError }>(),
  ),
};
