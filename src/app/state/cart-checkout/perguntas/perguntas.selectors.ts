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
const respostasDe = (perguntas: Pergunta[]) =>
  perguntas.map(({ cliente_pergunta_resposta }) => cliente_pergunta_resposta).filter((resposta) => !!resposta);
const faltaResposta = (pergunta: Pergunta) => pergunta.obrigatoria && !respondida(pergunta);

class PerguntasSelectors extends BaseSelectors<PerguntasState> {
  isConhecidas() {
    return this.select(({ conhecidas }) => conhecidas);
  }

  isNaoLidas() {
    return this.select(({ conhecidas, status }) => !conhecidas && status === RequestStatus.ERROR);
  }

  getPerguntasArray() {
    return this.select(({ data }) => selectAll(data));
  }

  /** The questions that are asked before the purchase is made. */
  getPerguntasDoPagamentoArray() {
    return this.perguntasDe(PerguntaInsercao.PAGAMENTO);
  }

  /** The questions that are asked about a purchase that exists already. */
  getPerguntasDoResumoArray() {
    return this.perguntasDe(PerguntaInsercao.RESUMO);
  }

  getRespostas() {
    return createSelector(this.getPerguntasArray(), respostasDe);
  }

  getRespostasDoPagamento() {
    return createSelector(this.getPerguntasDoPagamentoArray(), respostasDe);
  }

  temRespostas() {
    return createSelector(this.getPerguntasDoPagamentoArray(), (perguntas) => perguntas.some(respondida));
  }

  temRespostasResumo() {
    return createSelector(this.getPerguntasDoResumoArray(), (perguntas) => perguntas.some(respondida));
  }

  temPerguntaObrigatoriaDoPagamentoSemResposta() {
    return createSelector(this.getPerguntasDoPagamentoArray(), (perguntas) => perguntas.some(faltaResposta));
  }

  getPulouPerguntas() {
    return this.select(({ pulouPerguntas }) => pulouPerguntas);
  }

  private perguntasDe(insercao: PerguntaInsercao) {
    return createSelector(this.getPerguntasArray(), (perguntas) =>
      perguntas.filter((pergunta) => pergunta.insercao === insercao),
    );
  }
}

export const perguntasSelectors = new PerguntasSelectors(perguntasFeatureKey);
