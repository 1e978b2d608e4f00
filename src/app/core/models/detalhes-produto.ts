import { type BannerSlide } from '@app/core/models/banner';
import { type Produto } from '@app/core/models/produto';

/** What the product's page shows, as the server sends it. */
export interface DetalhesProduto {
  produto: Produto;
  imagens: { id: number; filename: string }[];
  videos: { id: number; descricao?: string | null; url?: string | null }[];
  /** Variations that share the offer, the product itself among them. */
  familia: Produto[];
  tags: { id: number; descricao: string }[];
  /** Formatted text. */
  informacoes?: string | null;
  subtitulo?: string | null;
  tabela_nutricional?: TabelaNutricional | null;
}

/** The server's record for the product's page: pictures and videos as slides, the family without the product itself. */
export interface ProdutoDetalhes extends Omit<DetalhesProduto, 'imagens' | 'videos'> {
  imagens: BannerSlide[];
  videos: BannerSlide[];
}

type Nutriente =
  | 'carboidratos'
  | 'proteinas'
  | 'gorduras_totais'
  | 'gorduras_saturadas'
  | 'gorduras_trans'
  | 'colesterol'
  | 'fibra_alimentar'
  | 'calcio'
  | 'ferro'
  | 'sodio';

/** Per serving: nutrients in grams, as decimal text; shares of the daily value as fractions. */
export type TabelaNutricional = Partial<Record<Nutriente, string>> &
  Partial<Record<`${Exclude<Nutriente, 'gorduras_trans'>}_porcentagem`, number>> & {
    porcao: number | string;
    unidade: string;
    /** In kcal. */
    valor_calorico: number;
    valor_calorico_porcentagem?: number;
  };
