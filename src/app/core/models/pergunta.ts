import { type PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { type PerguntaTipo } from '@app/core/models/tabelas/pergunta-tipo';

export interface Pergunta {
  id: number;
  pergunta: string;
  tipo: PerguntaTipo;
  insercao: PerguntaInsercao;
  obrigatoria: boolean;
  /** The answers to choose from, if the question has the type `LISTA`. */
  cliente_pergunta_opcoes: { valor: string }[];
  /** The customer's answer. The app keeps it here until it is sent to the store. */
  cliente_pergunta_resposta?: RespostaPergunta | null;
}

export interface RespostaPergunta {
  cliente_pergunta_id: number;
  resposta: string | null;
  compra_id?: number;
}

/** The answers typed into a form, by the question's id. Null if a field is empty. */
export type RespostasPerguntas = Record<number, string | null>;

/** A question about a finished purchase, with the customer's answer. */
export interface PerguntaRespondida {
  id: number;
  pergunta: string;
  cliente_pergunta_resposta?: { resposta: string | null } | null;
}
