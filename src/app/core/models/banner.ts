/** One slide of a banner, and where a click leads. */
export interface BannerSlide {
  id: number;
  /** The server sends a file name; the state holds the whole address. */
  src: string;
  description: string;
  /** What `details` describes: "Produto", "Colecao", "Oferta", "Receita", "Pagina", "Manual", "InjecaoIframe". */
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

/** The banners of one place. */
export interface BannerCarousel {
  slides: BannerSlide[];
  /** The department, collection or page that the banners belong to, as in their request. */
  filtro?: string;
  /** How many banners stand side by side on a phone. */
  configuracoes?: { itens_por_pagina?: number } | null;
}
