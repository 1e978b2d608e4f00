export interface BannerSlide {
  id: number;
  /** The picture: a file name in the server's answer, a URL in the app's state. */
  src: string;
  description: string;
  /**
   * The kind of record in `details`: "Produto", "Colecao", "Oferta", "Receita", "Pagina", "Manual" or "InjecaoIframe".
   */
  model: string;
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

/** The slides for one place in the app, such as the page with all offers. */
export interface BannerCarousel {
  slides: BannerSlide[];
  /**
   * The query with which the app has requested the slides. It names their department, collection or page, if they have
   * any. The app fills this field, not the store.
   */
  filtro?: string;
  /** How many slides stand side by side on a phone. */
  configuracoes?: { itens_por_pagina?: number } | null;
}
