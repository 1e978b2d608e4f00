import { type TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** A product as lists and cards show it. */
export interface Produto {
  /** Not the product's id, which is `produto_id`. */
  id: number;
  produto_id: number;
  descricao: string;
  /** The name as written in URLs, such as "pao-frances". */
  link: string;
  /** The server sends a file name, the state holds the URL. */
  imagem: string;
  disponivel: boolean;
  em_oferta: boolean;
  oferta?: Oferta | null;
  preco: number;
  /** The price per kilo, litre or other unit of measure. Shown only if `exibe_preco_original` is true. */
  preco_original: number;
  exibe_preco_original: boolean;
  unidade_sigla: string;
  /**
   * True if the product is sold by weight or measure. A `quantidade` of 1 then means `quantidade_unidade_diferente`,
   * such as 0.5 kg.
   */
  possui_unidade_diferente: boolean;
  quantidade_unidade_diferente: number;
  unidade_fracao?: UnidadeFracao | null;
  quantidade_minima: number;
  quantidade_maxima: number;
  quantidade_vendida: number;
  /** A pack with several units, which the customer can add to the cart with one press. */
  volume_principal?: { quantidade: number } | null;
  classificacao_mercadologica_id: number;
  colecoes?: ColecaoProduto[];
  permitir_observacao_na_compra: boolean;
  /** The kind of product. Each change of the cart must send it back to the server. */
  tipo: number;
  /** Only for a combo: the id under which the cart holds the combo. */
  oferta_id?: number;
  /** Some answers for a product's page have this field instead of `disponivel`. */
  produto_disponivel?: boolean;
  /** `item_id` and `quantidade` exist only in a line of a cart or a list. */
  item_id?: number;
  quantidade?: number;
  observacao?: string | null;
}

/**
 * For comparing packs of different sizes. If `fracao` is 1 and `sigla` is "L", one litre costs `preco`, and the pack
 * holds `quantidade` litres.
 */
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
  /** URL of the picture. */
  icone?: string | null;
}

export interface Oferta {
  oferta_id: number;
  tipo_oferta_id: TipoOferta;
  nome: string;
  /** The end of the URL of the offer's page, after "/oferta/". */
  tag: string;
  /** The CSS class for the colours of the offer's label. */
  classe_oferta: string;
  preco_antigo: number;
  preco_oferta: number;
  /** The lowest price that the customer can get with this offer. */
  menor_preco: number;
  preco_original?: number;
  exibe_preco_original?: boolean;
  /** The old and the new price for comparing packs: see `UnidadeFracao`. */
  preco_antigo_fracao?: number;
  preco_oferta_fracao?: number;
  quantidade_minima?: number;
  quantidade_maxima?: number;
  /** The customer takes `quantidade_minima` units, and pays only this many. */
  quantidade_pagar?: number;
  /** Only for a wholesale offer: the prices by quantity. */
  faixas_precos?: FaixaPreco[] | null;
}

/** The price of a unit is `valor` if the customer buys at least `quantidade`. */
export interface FaixaPreco {
  id: string;
  quantidade: number;
  valor: number;
  preco_oferta_fracao?: number;
}
