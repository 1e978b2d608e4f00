export interface CartaoSalvo {
  id: number;
  /** Masked. */
  numero_cartao: string;
  bandeira?: string | null;
  adquirente_id?: number | null;
  /** Address of the brand's picture, added by the app. */
  logomarca?: string | null;
}
