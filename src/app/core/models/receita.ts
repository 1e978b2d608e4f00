import { type Produto } from '@app/core/models/produto';

export interface Receita {
  id: number;
  descricao: string;
  /** The server sends file names, the state holds URLs. */
  imagem?: string | null;
  icone?: string | null;
  /** A URL that ends in the video's id. */
  link_video?: string | null;
  /** `ingredientes` and `modo_de_preparo` are HTML. */
  ingredientes?: string | null;
  modo_de_preparo?: string | null;
  qtd_ingredientes?: number;
  /** The id of the list with the products for this recipe. */
  lista_id: number;
}

export interface ItemIngrediente {
  produto: Produto;
  quantidade: number;
}
