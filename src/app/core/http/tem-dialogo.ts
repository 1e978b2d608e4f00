import { type ApiError } from '@app/core/models/api';

/**
 * True if the caller opens a dialog about the refusal, so that no message is needed: the cart is in another store, or
 * the customer signed up through a partner and has no password in this shop yet.
 */
export const temDialogo = ({ error: recusa }: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = recusa?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace);
};
