/** The store's current campaign for inviting friends. */
export interface CampanhaIndicacao {
  titulo?: string;
  /** Formatted text. */
  mensagem?: string;
  /** ISO date and time until which the discounts are valid. */
  data_limite?: string | null;
  /** ISO date and time at which the campaign ends. */
  data_final?: string | null;
  /** What an invited friend saves on the first purchase. */
  valor_desconto_indicado?: number;
  /** The customer's own code, and the link with it. The app copies both from the customer's record. */
  codigo?: string | undefined;
  url_codigo?: string | undefined;
}

/** A reward for an invited friend. */
export interface DescontoIndicacao {
  valor_desconto: number;
  motivo: string;
  created?: Date | undefined;
  validade?: Date | undefined;
}
