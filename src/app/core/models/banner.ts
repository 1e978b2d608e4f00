/** A slide of a banner, and the page that opens when the customer presses it. */
export interface BannerSlide {
  id: number;
  /** The server sends a file name, the state holds the URL. */
  src: string;
  description: string;
  /**
   * The kind of record in `details`: "Produto", "Colecao", "Oferta", "Receita", "Pagina", "Manual" or "InjecaoIframe".
   */
  model: string;
  /** How long the slide is shown. */
  seconds: number;
  nova_janela: boolean;
  details?: BannerDetails | null;
}

export interface BannerDetails {
  id?: number;
  slug?: string;
  produto_id?: number;
  descricao?: string;
  link?: string;
  url?: string;
  necessita_login?: boolean;
  is_video?: boolean;
}

/** The banners of one place in the app, such as the top of the shop. */
export interface BannerCarousel {
  slides: BannerSlide[];
  /** Added by the app: the query of the request, which names the department, collection or page of the banners. */
  filtro?: string;
  /** How many banners stand side by side on a phone. */
  configuracoes?: { itens_por_pagina?: number } | null;
}
