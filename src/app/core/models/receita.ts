import { type Produto } from '@app/core/models/produto';

export interface Receita {
  id: number;
  descricao: string;
  /** The server sends file names; the state holds whole addresses. */
  imagem?: string | null;
  icone?: string | null;
  /** Ends in the video's id. */
  link_video?: string | null;
  /** Formatted texts. */
  ingredientes?: string | null;
  modo_de_preparo?: string | null;
  qtd_ingredientes?: number;
  /** The list with the recipe's ingredients as products. */
  lista_id: number;
}

export interface ItemIngrediente {
  produto: Produto;
  quantidade: number;
}
