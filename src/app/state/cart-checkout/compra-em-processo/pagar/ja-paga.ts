import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';

/** For a purchase that was found to be paid. */
export const jaPaga = (id: number, compra_status_id = 0) =>
  CompraEmProcessoActions.finalizarCompraSuccess({ pedido: { id, efetuar_pagamento: false, compra_status_id } });
