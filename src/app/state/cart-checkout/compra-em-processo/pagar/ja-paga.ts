import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

/**
 * Returns the action for a purchase that the store reports as already paid: the same action as after a successful
 * payment.
 */
export const jaPaga = (id: number, compra_status_id = 0) =>
  CompraEmProcessoActions.finalizarCompraSuccess({ pedido: { id, efetuar_pagamento: false, compra_status_id } });
