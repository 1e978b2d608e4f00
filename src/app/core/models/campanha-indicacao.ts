export interface CampanhaIndicacao {
  titulo?: string;
  /** HTML. */
  mensagem?: string;
  /** ISO date and time until which the discounts of this campaign can be used. */
  data_limite?: string | null;
  /** ISO date and time at which the campaign ends. */
  data_final?: string | null;
  /** How much an invited friend saves on the first purchase. */
  valor_desconto_indicado?: number;
  /**
   * The customer's code for inviting friends. `url_codigo` is a link with this code. The app copies both fields from
   * `Cliente`.
   */
  codigo?: string | undefined;
  url_codigo?: string | undefined;
}

export interface DescontoIndicacao {
  valor_desconto: number;
  motivo: string;
  created?: Date | undefined;
  validade?: Date | undefined;
}
