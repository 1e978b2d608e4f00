import { type ApiError } from '@app/core/models/api';

/**
 * A refusal may name what stands in the way: a cart in another store, or who has the password. Whoever asked opens a
 * dialog about that, which needs no toast beside it.
 */
export const temDialogo = ({ error: recusa }: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = recusa?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace);
};
