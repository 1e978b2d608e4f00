/** A message of the store to the customer. */
export interface Notificacao {
  id: number;
  titulo: string;
  descricao: string;
  created?: Date | undefined;
  modified?: Date | undefined;
  data_envio?: Date | undefined;
  /** After this moment the notification is no longer shown. Undefined: it is always shown. */
  data_final?: Date | undefined;
  /**
   * Whether this customer has read the notification. Only the first entry counts; an empty list means that it was read.
   */
  cliente_notificacoes: { visualizada: boolean }[];
  /** What the notification is about, such as "Produto" or "Carrinho". `foreign_key` is the record's id. */
  model?: string | null;
  foreign_key?: number | null;
  produto?: { id: number; link?: string } | null;
  colecao?: { id: number; slug?: string; data_final?: string | null } | null;
  oferta?: { oferta_id: number; tag?: string; tipo_oferta_id: number; data_final?: string | null } | null;
}

/** The data of a push message. They tell which page opens when the customer taps the message. */
export interface DadosNotificacao {
  id?: number | string;
  model?: string | null | undefined;
  /** Replaces `model` if that is "push_transacional". */
  page?: string;
  foreign_key?: number | null | undefined;
  /** JSON text of the product. With the model "ProdutoDetalhe", only the id of the product. */
  produto?: string;
  produto_descricao?: string;
  /** `colecao` and `oferta` are JSON texts of the record. */
  colecao?: string;
  oferta?: string;
  /** `compra` and `receita` are ids. */
  compra?: string;
  receita?: string;
}
