import { type AtualizacaoItemCarrinho } from '@app/core/models/item-carrinho';

/** A new quantity or note, as every product card reports it. */
export interface ProdutoAlterado {
  /** Of type "decrementClick" for a decrease, "changeObservacao" for a new note, any other for an increase. */
  event: Pick<Event, 'type'>;
  /** In the cart; 0 takes the product out. */
  quantity: number;
  /** What the customer has pressed of it: counts on from what another card has asked for. */
  difference?: number | undefined;
  /** The product or combo of the card, with what the cart needs to find its line. */
  produto?: {
    produto_id?: number | undefined;
    oferta_id?: number | undefined;
    item_id?: number | undefined;
    observacao?: AtualizacaoItemCarrinho['observacao'];
    tipo?: number | undefined;
    /** What the card shows while the cart hasn't got it. */
    quantidade?: number | undefined;
  };
  /** The spinner's own: called once the cart holds what it will hold, changed or not. */
  answered?: () => void;
}
