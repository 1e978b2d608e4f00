/**
 * Shapes a product's reviews, both the summary and one customer's own.
 */
export interface AvaliacoesProduto {
  avaliacao_media: number;
  porcentagem_indicacao: number;
  comentarios?: { nome_criador: string; created_at: string; avaliacao: number; descricao: string }[];
}

export interface AvaliacaoProduto {
  /**
   * The type rules out a review already approved.
   */
  aprovado: false;
  /** The number of stars, from "1" to "5". */
  avaliacao: string;
  produto_id: number;
  descricao: string;
  cliente_id: number;
}
