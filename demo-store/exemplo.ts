import type { LojaDemo } from './loja.ts';

/** A request as the app sends it, which the demo store must accept. */
export interface Exemplo {
  /**
   * Verb and path. "POST /filial/1/loja/logar" goes to the store API, "WS GET /loja/notificacoes" to the web services.
   * "ABERTO GET /aplicativos/7" needs no headers.
   */
  chamada: string;
  corpo?: Record<string, unknown> | Record<string, unknown>[];
  /** The id of the customer who sends the request; if absent, a visitor sends it. */
  cliente?: number;
  /** True to send the header `FilialID`. */
  filialID?: boolean;
  /** Prepares the data that the request needs. */
  antes?: (loja: LojaDemo, chamar: Chamar) => void | Promise<void>;
  opcionais?: string[];
}

export type Chamar = (exemplo: Exemplo) => Promise<{ status: number; corpo: Record<string, unknown> }>;
