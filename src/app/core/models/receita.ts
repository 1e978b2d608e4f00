import { type Produto } from '@app/core/models/produto';

export interface Receita {
  id: number;
  descricao: string;
  /** `imagem` and `icone` are file names in the server's answer, and URLs in the app's state. */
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
