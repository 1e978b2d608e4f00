import { type AtualizacaoItemCarrinho } from '@app/core/models/item-carrinho';

/** What a product card emits when the customer changes the quantity or the note. */
export interface ProdutoAlterado {
  /** Of type "decrementClick" for a decrease, "changeObservacao" for a new note, any other for an increase. */
  event: Pick<Event, 'type'>;
  /** The new quantity in the cart; 0 removes the product. */
  quantity: number;
  /**
   * The change of the quantity, for example -1. If the product is in the cart, this counts instead of `quantity`,
   * because the card may not know yet how much is in the cart.
   */
  difference?: number | undefined;
  /** The product or combo of the card, with what the cart needs to find its line. */
  produto?: {
    produto_id?: number | undefined;
    oferta_id?: number | undefined;
    item_id?: number | undefined;
    observacao?: AtualizacaoItemCarrinho['observacao'];
    tipo?: number | undefined;
    /** The quantity that the card shows as long as the product isn't in the cart. */
    quantidade?: number | undefined;
  };
  /** To be called after the cart has taken or refused the change: the card then shows the cart's quantity again. */
  answered?: () => void;
}
