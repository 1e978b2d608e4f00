import { Injectable } from '@angular/core';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';

@Injectable({ providedIn: 'root' })
export class ProdutoUtilsService {
  /** The customer's note on a product: from the cart, else from the product's record. */
  getObservacao(
    item: { produto_id: number; observacao?: string | null },
    produtosNoCarrinho?: Record<number, MercadoriaCarrinho> | null,
  ): string {
    return produtosNoCarrinho?.[item.produto_id]?.observacao || item.observacao || '';
  }
}
