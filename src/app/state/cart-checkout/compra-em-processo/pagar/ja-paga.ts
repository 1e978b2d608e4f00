import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

/** For a purchase that was found to be paid: the same action as after a payment from this page. */
export const jaPaga = (id: number, compra_status_id = 0) =>
  CompraEmProcessoActions.finalizarCompraSuccess({ pedido: { id, efetuar_pagamento: false, compra_status_id } });
