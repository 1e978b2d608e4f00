import { type BannerSlide } from '@app/core/models/banner';
import { type TipoVisualizacaoBanner } from '@app/core/models/tabelas/tipo-visualizacao-banner';

/**
 * A section of the phone app's home page (`/home`). In the app's state, `icone` and the banners' pictures are URLs, and
 * `link` is a route of the app.
 */
export interface ConfiguracaoOmnichannel {
  tipo_visualizacao: {
    id: TipoVisualizacaoBanner;
    descricao?: string;
    itens_por_pagina?: number;
    altura_max?: number;
    largura?: number;
    grid?: { qt_colunas?: number } | null;
  };
  banners: BannerSlide[];
  descricao?: string | null;
  subtitulo?: string | null;
  icone?: string | null;
  link?: string | null;
  /** The outside page that opens when the customer presses the section's title. */
  iframe?: { id: number; url?: string | null; necessita_login: boolean } | null;
}
