export interface AvaliacoesProduto {
  avaliacao_media: number;
  /** From 0 to 100. */
  porcentagem_indicacao: number;
  comentarios?: { nome_criador: string; created_at: string; avaliacao: number; descricao: string }[];
}

/** A review as the customer sends it. */
export interface AvaliacaoProduto {
  aprovado: false;
  /** From "1" to "5". */
  avaliacao: string;
  produto_id: number;
  descricao: string;
  cliente_id: number;
}
