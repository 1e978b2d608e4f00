import { type BannerSlide } from '@app/core/models/banner';
import { type TipoVisualizacaoBanner } from '@app/core/models/tabelas/tipo-visualizacao-banner';

/** One section of the omnichannel home. The store holds it with whole picture addresses and a route in `link`. */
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
  /** The embedded page that the title line opens. */
  iframe?: { id: number; url?: string | null; necessita_login: boolean } | null;
}
