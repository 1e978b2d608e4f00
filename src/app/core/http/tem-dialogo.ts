import { type ApiError } from '@app/core/models/api';

/**
 * True for the two refusals that a dialog explains, so that no message is needed: the cart is in another store, or the
 * customer signed up through a partner and has no password in this shop yet.
 */
export const temDialogo = (falha: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = falha.error?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace);
};
