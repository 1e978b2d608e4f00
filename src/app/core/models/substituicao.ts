import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** A product that a whole list of items could not bring into the cart. */
export interface ItemNaoAtualizado {
  mercadoria: Produto;
  quantidade: number;
}

/** The answer to many items at once: a repeated purchase, a list, a recipe's ingredients. */
export interface ResultadoInclusaoCarrinho {
  carrinho?: Carrinho;
  itemAtualizado: ItemCarrinho[];
  itemNaoAtualizados: ItemNaoAtualizado[];
}

export interface ProdutoIndisponivel extends Produto {
  quantidade: number;
}

/** What the customer takes instead. */
export interface ProdutoSubstituto extends Produto {
  quantidade: number;
  idProdutoIndisponivel: number;
}
