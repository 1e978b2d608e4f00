export interface Notificacao {
  id: number;
  titulo: string;
  descricao: string;
  created?: Date | undefined;
  modified?: Date | undefined;
  data_envio?: Date | undefined;
  /** The moment after which the notification is no longer shown. Undefined if the notification never expires. */
  data_final?: Date | undefined;
  /**
   * Whether this customer has read the notification. The app looks only at the first entry. An empty list means that
   * the notification was read.
   */
  cliente_notificacoes: { visualizada: boolean }[];
  /**
   * What the notification is about, such as "Produto" or "Carrinho". `foreign_key` is the id of that product or other
   * record.
   */
  model?: string | null;
  foreign_key?: number | null;
  produto?: { id: number; link?: string } | null;
  colecao?: { id: number; slug?: string; data_final?: string | null } | null;
  oferta?: { oferta_id: number; tag?: string; tipo_oferta_id: number; data_final?: string | null } | null;
}

/** The data of a push message, which decide which page opens when the customer taps the message. */
export interface DadosNotificacao {
  id?: number | string;
  model?: string | null | undefined;
  /** What the message is about if `model` is "push_transacional". For any other message, `model` tells this. */
  page?: string;
  foreign_key?: number | null | undefined;
  /** The product as JSON text. If the model is "ProdutoDetalhe": only the product's id. */
  produto?: string;
  produto_descricao?: string;
  /** `colecao` holds a collection of products, and `oferta` an offer, as JSON text. */
  colecao?: string;
  oferta?: string;
  /** `compra` and `receita` hold only the id of a purchase or a recipe. */
  compra?: string;
  receita?: string;
}
