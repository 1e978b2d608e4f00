import { type PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { type PerguntaTipo } from '@app/core/models/tabelas/pergunta-tipo';

/** What the store asks about a purchase. */
export interface Pergunta {
  id: number;
  pergunta: string;
  tipo: PerguntaTipo;
  insercao: PerguntaInsercao;
  obrigatoria: boolean;
  /** The choices, if the customer answers by choosing from a list. */
  cliente_pergunta_opcoes: { valor: string }[];
  /** The customer's answer, kept in the app until the store has it. */
  cliente_pergunta_resposta?: RespostaPergunta | null;
}

export interface RespostaPergunta {
  cliente_pergunta_id: number;
  resposta: string | null;
  compra_id?: number;
}

/** A form's answers by the question's id; null where nothing was typed. */
export type RespostasPerguntas = Record<number, string | null>;

/** Question and answer of a finished purchase. */
export interface PerguntaRespondida {
  id: number;
  pergunta: string;
  cliente_pergunta_resposta?: { resposta: string | null } | null;
}
