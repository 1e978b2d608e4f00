import { Pipe, type PipeTransform } from '@angular/core';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';

/**
 * Returns the quantity of the product in the cart. If the cart doesn't have the product, returns the product's own
 * `quantidade`.
 */
@Pipe({ name: 'quantidadeProduto' })
export class QuantidadeProdutoPipe implements PipeTransform {
  transform(
    produto: { produto_id: number; quantidade?: number },
    produtosNoCarrinho?: Record<number, MercadoriaCarrinho> | null,
  ): number {
    return produtosNoCarrinho?.[produto.produto_id]?.quantidade || produto.quantidade || 0;
  }
}
