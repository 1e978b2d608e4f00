import { type ApiError } from '@app/core/models/api';
import { type CarrinhoEmOutroCd } from '@app/core/models/carrinho';

/** The cart in another store that a refusal names. Its `error` may also be a text, or a record without a cart. */
export const carrinhoEmOutroCd = (error: ApiError): CarrinhoEmOutroCd | null => {
  const cause = error.error?.error;
  return cause && typeof cause === 'object' && cause.carrinho_id ? cause : null;
};
