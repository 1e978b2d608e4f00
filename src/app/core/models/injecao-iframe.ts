/** An outside page that the store offers inside the app, by a button in the main menu. */
export interface InjecaoIframe {
  id: number;
  url?: string | null;
  /** The button's text, and the page's title. */
  descricao_botao: string;
  /** The server sends a file name, or "0" without a picture; the state holds the whole address, or the empty text. */
  icone_botao?: string | null;
  necessita_login: boolean;
}
