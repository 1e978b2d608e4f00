import { Injectable } from '@angular/core';
import { type MercadoriaCarrinho } from '@app/core/models/item-carrinho';

@Injectable({ providedIn: 'root' })
export class ProdutoUtilsService {
  /** Returns the customer's note on a product. If the cart has no note on it, returns the note in `item`. */
  getObservacao(
    item: { produto_id: number; observacao?: string | null },
    produtosNoCarrinho?: Record<number, MercadoriaCarrinho> | null,
  ): string {
    return produtosNoCarrinho?.[item.produto_id]?.observacao || item.observacao || '';
  }
}
