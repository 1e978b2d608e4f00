import { type Carrinho } from '@app/core/models/carrinho';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { type Produto } from '@app/core/models/produto';

/** A product that wasn't put into the cart, because it is sold out. */
export interface ItemNaoAtualizado {
  mercadoria: Produto;
  quantidade: number;
}

/**
 * The store's answer when many products are put into the cart at once, such as those of a former purchase or a list.
 */
export interface ResultadoInclusaoCarrinho {
  carrinho?: Carrinho;
  itemAtualizado: ItemCarrinho[];
  itemNaoAtualizados: ItemNaoAtualizado[];
}

export interface ProdutoIndisponivel extends Produto {
  quantidade: number;
}

export interface ProdutoSubstituto extends Produto {
  quantidade: number;
  idProdutoIndisponivel: number;
}
