import type { LojaDemo } from './loja.ts';

/** One call that the app makes, as the store must accept it. */
export interface Exemplo {
  /**
   * Verb and address: "POST /filial/1/loja/logar" below the organisation, "WS GET /loja/notificacoes" for the web
   * services, "ABERTO GET /aplicativos/7" for what needs no headers.
   */
  chamada: string;
  corpo?: Record<string, unknown> | Record<string, unknown>[];
  /** Who calls: a customer's id; left out, a visitor with a session. */
  cliente?: number;
  /** The web services' header for the branch. */
  filialID?: boolean;
  /** Prepares what the call needs, in the store's memory or by other calls. */
  antes?: (loja: LojaDemo, chamar: Chamar) => void | Promise<void>;
  /** Fields of the body that may be left out. */
  opcionais?: string[];
}

export type Chamar = (exemplo: Exemplo) => Promise<{ status: number; corpo: Record<string, unknown> }>;
