import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** A product that was missing when several were put into the cart at once. */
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

/** The product that the customer takes instead of an unavailable one. */
export interface ProdutoSubstituto extends Produto {
  quantidade: number;
  idProdutoIndisponivel: number;
}
