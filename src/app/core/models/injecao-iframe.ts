/** An outside page that opens within the app. It has a button in the main menu. */
export interface InjecaoIframe {
  id: number;
  url?: string | null;
  /** The button's text, and the page's title. */
  descricao_botao: string;
  /**
   * The button's picture. The server sends a file name, or "0" for no picture. The app's state holds a URL, or an empty
   * text.
   */
  icone_botao?: string | null;
  necessita_login: boolean;
}
