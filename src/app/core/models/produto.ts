import { type TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** A product as listings and cards hold it. */
export interface Produto {
  id: number;
  produto_id: number;
  descricao: string;
  /** Slug of the name. */
  link: string;
  /** The server sends a file name; the state holds the whole address. */
  imagem: string;
  disponivel: boolean;
  em_oferta: boolean;
  oferta?: Oferta | null;
  preco: number;
  /** Price per reference unit. */
  preco_original: number;
  exibe_preco_original: boolean;
  unidade_sigla: string;
  /** Sold by weight or measure: one step of the quantity is `quantidade_unidade_diferente`. */
  possui_unidade_diferente: boolean;
  quantidade_unidade_diferente: number;
  unidade_fracao?: UnidadeFracao | null;
  quantidade_minima: number;
  quantidade_maxima: number;
  quantidade_vendida: number;
  /** The main pack. */
  volume_principal?: { quantidade: number } | null;
  classificacao_mercadologica_id: number;
  colecoes?: ColecaoProduto[];
  permitir_observacao_na_compra: boolean;
  tipo: number;
  /** Only for a combo: the id of the offer under which the combo is bought. */
  oferta_id?: number;
  /** The same as `disponivel`, in some answers with a product's details. */
  produto_disponivel?: boolean;
  /** `item_id` and `quantidade` exist only in a line of a cart or a list. */
  item_id?: number;
  quantidade?: number;
  observacao?: string | null;
}

export interface UnidadeFracao {
  fracao: number;
  preco: number;
  quantidade: number;
  sigla: string;
}

export interface ColecaoProduto {
  id: number;
  descricao: string;
  descricao_resumida?: string | null;
  slug: string;
  /** Whole address of the picture. */
  icone?: string | null;
}

export interface Oferta {
  oferta_id: number;
  tipo_oferta_id: TipoOferta;
  nome: string;
  /** The offer's short key: its page is "/oferta/" and this. */
  tag: string;
  /** Style class, which chooses the label's colours. */
  classe_oferta: string;
  preco_antigo: number;
  preco_oferta: number;
  /** The lowest price that the offer reaches. */
  menor_preco: number;
  preco_original?: number;
  exibe_preco_original?: boolean;
  preco_antigo_fracao?: number;
  preco_oferta_fracao?: number;
  quantidade_minima?: number;
  quantidade_maxima?: number;
  /** How many of the `quantidade_minima` units the customer pays for. */
  quantidade_pagar?: number;
  /** Only for a wholesale offer. */
  faixas_precos?: FaixaPreco[] | null;
}

/** The price of a unit, from a quantity on. */
export interface FaixaPreco {
  id: string;
  quantidade: number;
  valor: number;
  preco_oferta_fracao?: number;
}
