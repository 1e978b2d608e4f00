/*
 * Derives the lists and checks about questions from the state. An answer is kept inside its
 * question, so answers are collected by going through the questions. These are first split by
 * `insercao`, and the checks for answers build on one of the two parts: an answer about an
 * existing purchase doesn't count as an answer for the payment.
 */
import { createSelector } from '@ngrx/store';
import { type Pergunta } from '@app/core/models/pergunta';
import { PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { RequestStatus } from '@app/state/base/request-status';
import {
  perguntasAdapter,
  perguntasFeatureKey,
  type PerguntasState,
} from '@app/state/cart-checkout/perguntas/perguntas.reducer';

const { selectAll } = perguntasAdapter.getSelectors();

const respondida = ({ cliente_pergunta_resposta }: Pergunta) => Boolean(cliente_pergunta_resposta);
/**
 * Unanswered questions are left out: three questions of which one is answered give a list of one.
 */
const respostasDe = (perguntas: Pergunta[]) =>
  perguntas.map(({ cliente_pergunta_resposta }) => cliente_pergunta_resposta).filter((resposta) => !!resposta);
const faltaResposta = (pergunta: Pergunta) => pergunta.obrigatoria && !respondida(pergunta);
/**
 * Takes the moment first and returns a function of the list, which `createSelector` can use
 * directly as its projector.
 */
const feitasEm = (insercao: PerguntaInsercao) => (perguntas: Pergunta[]) =>
  perguntas.filter((pergunta) => pergunta.insercao === insercao);

class PerguntasSelectors extends BaseSelectors<PerguntasState> {
  readonly isConhecidas = this.select(({ conhecidas }) => conhecidas);
  /**
   * A failed sending of answers also sets the status to ERROR. Checking `conhecidas` keeps that
   * from looking like questions that couldn't be read.
   */
  readonly isNaoLidas = this.select(({ conhecidas, status }) => !conhecidas && status === RequestStatus.ERROR);
  readonly getPerguntasArray = this.select(({ data }) => selectAll(data));

  /** The questions that are asked before the purchase is made. */
  readonly getPerguntasDoPagamentoArray = createSelector(this.getPerguntasArray, feitasEm(PerguntaInsercao.PAGAMENTO));

  /** The questions that are asked about a purchase that exists already. */
  readonly getPerguntasDoResumoArray = createSelector(this.getPerguntasArray, feitasEm(PerguntaInsercao.RESUMO));

  /**
   * Includes the answers of both moments, unlike `getRespostasDoPagamento`, which supplies what is
   * saved on the device before the purchase.
   */
  readonly getRespostas = createSelector(this.getPerguntasArray, respostasDe);
  readonly getRespostasDoPagamento = createSelector(this.getPerguntasDoPagamentoArray, respostasDe);
  readonly temRespostas = createSelector(this.getPerguntasDoPagamentoArray, (perguntas) => perguntas.some(respondida));

  readonly temRespostasResumo = createSelector(this.getPerguntasDoResumoArray, (perguntas) =>
    perguntas.some(respondida),
  );

  /**
   * Optional questions don't count, and without any questions this is false.
   */
  readonly temPerguntaObrigatoriaDoPagamentoSemResposta = createSelector(
    this.getPerguntasDoPagamentoArray,
    (perguntas) => perguntas.some(faltaResposta),
  );

  readonly getPulouPerguntas = this.select(({ pulouPerguntas }) => pulouPerguntas);
}

export const perguntasSelectors = new PerguntasSelectors(perguntasFeatureKey);
