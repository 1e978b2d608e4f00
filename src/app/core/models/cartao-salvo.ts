export interface CartaoSalvo {
  id: number;
  /** Such as "4111 **** **** 1111". */
  numero_cartao: string;
  bandeira?: string | null;
  adquirente_id?: number | null;
  /** URL of the logo of the card's brand, added by the app. */
  logomarca?: string | null;
}
