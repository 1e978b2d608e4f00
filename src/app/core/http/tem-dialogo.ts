import { type ApiError } from '@app/core/models/api';

/**
 * True for the two refusals that the caller explains in a dialog, so that no message is needed. Either the cart is in
 * another store, or the customer signed up through a partner and has no password in this shop yet.
 */
export const temDialogo = ({ error: recusa }: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = recusa?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace);
};
