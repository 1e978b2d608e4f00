import { Pipe, type PipeTransform } from '@angular/core';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';

/** How many units of the product are in the cart. */
@Pipe({ name: 'quantidadeProduto' })
export class QuantidadeProdutoPipe implements PipeTransform {
  transform(
    produto: { produto_id: number; quantidade?: number },
    produtosNoCarrinho?: Record<number, MercadoriaCarrinho> | null,
  ): number {
    return produtosNoCarrinho?.[produto.produto_id]?.quantidade || produto.quantidade || 0;
  }
}
