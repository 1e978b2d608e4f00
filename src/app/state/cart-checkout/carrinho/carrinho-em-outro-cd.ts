import { type ApiError } from '@app/core/models/api';
import { type CarrinhoEmOutroCd } from '@app/core/models/carrinho';

/** The customer's cart in another store, if the store refused a request because of it; null for any other refusal. */
export const carrinhoEmOutroCd = (error: ApiError): CarrinhoEmOutroCd | null => {
  const cause = error.error?.error;
  return cause && typeof cause === 'object' && cause.carrinho_id ? cause : null;
};
