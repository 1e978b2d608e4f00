import { type ApiError } from '@app/core/models/api';
import { type CarrinhoEmOutroCd } from '@app/core/models/carrinho';

/** If a request was refused because the customer's cart is in another store, returns that cart, otherwise null. */
export const carrinhoEmOutroCd = (error: ApiError): CarrinhoEmOutroCd | null => {
  const cause = error.error?.error;
  return cause && typeof cause === 'object' && cause.carrinho_id ? cause : null;
};
