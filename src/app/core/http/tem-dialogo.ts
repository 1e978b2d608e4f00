import { type ApiError } from '@app/core/models/api';

const LIMITE = 'Por favor, utilize uma forma de pagamento na entrega ou entre em contato com o nosso atendimento.';

/** True if the store accepts no more online payments of this customer, because too many have failed. */
export const isLimiteTentativasPagamentos = ({ error: recusa }: ApiError): boolean =>
  String(recusa?.message).includes(LIMITE);

/**
 * True for the three refusals that a dialog explains, so that no message is needed: the cart is in another store, the
 * customer signed up through a partner and has no password in this shop yet, or too many online payments have failed.
 */
export const temDialogo = (falha: ApiError): boolean => {
  const { carrinho_id, carrinho, marketplace } = falha.error?.error ?? {};
  return Boolean(carrinho_id || carrinho || marketplace) || isLimiteTentativasPagamentos(falha);
};
