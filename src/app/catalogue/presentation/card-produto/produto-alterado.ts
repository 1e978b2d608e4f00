import { type AtualizacaoItemCarrinho } from '@app/core/models/item-carrinho';

/** What a product card emits when the customer changes the quantity of the product, or the note on it. */
export interface ProdutoAlterado {
  /**
   * The `type` is "decrementClick" for a smaller quantity, and "changeObservacao" for a new note. Any other type means
   * a larger quantity.
   */
  event: Pick<Event, 'type'>;
  /** The new quantity in the cart; 0 removes the product. */
  quantity: number;
  /**
   * By how much the quantity changes, for example -1. If the card was drawn before the cart had loaded, `quantity` may
   * be wrong. The difference is then added to the quantity in the cart.
   */
  difference?: number | undefined;
  /** The product or combo on the card, with the ids by which its line in the cart is found. */
  produto?: {
    produto_id?: number | undefined;
    oferta_id?: number | undefined;
    item_id?: number | undefined;
    observacao?: AtualizacaoItemCarrinho['observacao'];
    tipo?: number | undefined;
  };
  /**
   * The page calls this once the card's inputs are up to date again, even if the change was refused. Until then, the
   * card shows the quantity that the customer has chosen.
   */
  answered?: () => void;
}
