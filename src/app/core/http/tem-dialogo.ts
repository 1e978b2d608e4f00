import { type ApiError } from '@app/core/models/api';

/**
 * Whether a refusal names its reason: a cart in another store, or the partner who has the customer's password. The caller
 * opens a dialog about it, so no message is shown.
 */
export const temDialogo = ({ error: recusa }: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = recusa?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace);
};
