import { type TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

export interface Produto {
  /** The id of this record, not of the product: use `produto_id` to identify a product. */
  id: number;
  produto_id: number;
  descricao: string;
  /** The product's name as written in URLs, such as "pao-frances". */
  link: string;
  /** The picture: a file name in the server's answer, a URL in the app's state. */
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
  /** The kind of product. Every request that changes the product's quantity in the cart must contain this value. */
  tipo: number;
  /** Only for a combo: the id under which the cart holds the combo. */
  oferta_id?: number;
  /** Some answers for a product's page have this field instead of `disponivel`. */
  produto_disponivel?: boolean;
  /** `item_id` and `quantidade` exist only for a product in the cart or on a shopping list. */
  item_id?: number;
  quantidade?: number;
  observacao?: string | null;
}

/**
 * The price per litre, kilo or other unit, for comparing packs of different sizes. If `fracao` is 1 and `sigla` is "L",
 * one litre costs `preco`, and the pack holds `quantidade` litres.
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
  /** The price per litre, kilo or other unit (see `UnidadeFracao`), before and during the offer. */
  preco_antigo_fracao?: number;
  preco_oferta_fracao?: number;
  quantidade_minima?: number;
  quantidade_maxima?: number;
  /** How many units the customer pays for when taking `quantidade_minima` units. */
  quantidade_pagar?: number;
  /** Only for a wholesale offer: the prices by quantity. */
  faixas_precos?: FaixaPreco[] | null;
}

/** The price of a unit is `valor` if the customer buys at least `quantidade` units. */
export interface FaixaPreco {
  id: string;
  quantidade: number;
  valor: number;
  preco_oferta_fracao?: number;
}
