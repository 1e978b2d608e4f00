import { type BannerSlide } from '@app/core/models/banner';
import { type Produto } from '@app/core/models/produto';

export interface DetalhesProduto {
  produto: Produto;
  imagens: { id: number; filename: string }[];
  videos: { id: number; descricao?: string | null; url?: string | null }[];
  /** Variations of the product, such as other flavours, and the product itself. */
  familia: Produto[];
  tags: { id: number; descricao: string }[];
  /** HTML. */
  informacoes?: string | null;
  subtitulo?: string | null;
  tabela_nutricional?: TabelaNutricional | null;
}

/** `DetalhesProduto` as the state holds it: pictures and videos are slides, and `familia` lacks the product itself. */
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

/**
 * The nutrients in one serving, in grams, as text. The fields `…_porcentagem` hold the share of the daily value: 1
 * means 100 %.
 */
export type TabelaNutricional = Partial<Record<Nutriente, string>> &
  Partial<Record<`${Exclude<Nutriente, 'gorduras_trans'>}_porcentagem`, number>> & {
    porcao: number | string;
    unidade: string;
    /** In kcal. */
    valor_calorico: number;
    valor_calorico_porcentagem?: number;
  };
