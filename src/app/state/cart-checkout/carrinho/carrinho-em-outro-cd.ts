import { type ApiError } from '@app/core/models/api';
import { type CarrinhoEmOutroCd } from '@app/core/models/carrinho';

/** Returns the customer's cart in another store if a request was refused because of that cart. */
export const carrinhoEmOutroCd = (error: ApiError): CarrinhoEmOutroCd | null => {
  const cause = error.error?.error;
  return cause && typeof cause === 'object' && cause.carrinho_id ? cause : null;
};
