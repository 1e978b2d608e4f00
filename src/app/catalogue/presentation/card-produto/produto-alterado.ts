import { type AtualizacaoItemCarrinho } from '@app/core/models/item-carrinho';

/** A new quantity or note, as every product card reports it. */
export interface ProdutoAlterado {
  /** Of type "decrementClick" for a decrease, "changeObservacao" for a new note, any other for an increase. */
  event: Pick<Event, 'type'>;
  /** The new quantity in the cart; 0 removes the product. */
  quantity: number;
  /** By how much the customer has changed it: added to the cart's quantity if the card doesn't know that yet. */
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
  /** Call it once the bound quantity contains the change, or the change was refused: then the spinner shows it again. */
  answered?: () => void;
}
