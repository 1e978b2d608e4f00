/** What the store told the customer. */
export interface Notificacao {
  id: number;
  titulo: string;
  descricao: string;
  created?: Date | undefined;
  modified?: Date | undefined;
  data_envio?: Date | undefined;
  /** The notification expires at this moment; without it, never. */
  data_final?: Date | undefined;
  /** Only the first entry counts: this customer's read mark. Without one, the notification isn't unread. */
  cliente_notificacoes: { visualizada: boolean }[];
  /** The subject: the name of a record below, or of a page of the app. */
  model?: string | null;
  foreign_key?: number | null;
  produto?: { id: number; link?: string } | null;
  colecao?: { id: number; slug?: string; data_final?: string | null } | null;
  oferta?: { oferta_id: number; tag?: string; tipo_oferta_id: number; data_final?: string | null } | null;
}

/** The data of a push message, which tell what a tap opens. */
export interface DadosNotificacao {
  id?: number | string;
  model?: string | null | undefined;
  /** Takes the place of `model` when that is "push_transacional". */
  page?: string;
  foreign_key?: number | null | undefined;
  /** JSON text of the record concerned, or the id alone with the model "ProdutoDetalhe". */
  produto?: string;
  produto_descricao?: string;
  /** JSON text, as is `oferta`. */
  colecao?: string;
  oferta?: string;
  /** Ids. */
  compra?: string;
  receita?: string;
}
