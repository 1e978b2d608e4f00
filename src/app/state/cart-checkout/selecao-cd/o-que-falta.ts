/** What the customer has to do before a change of the cart can be sent. */
export type OQueFalta = 'escolha' | 'login';

interface Situacao {
  carrinhoVazio: boolean;
  lojaAutonoma: boolean;
  isLogged: boolean;
  permitirAnonimo: boolean;
  escolhida: boolean;
}

/**
 * Returns what the customer has to do before a change of the cart can be sent; null if nothing. Before the first
 * product the customer has to choose a store, because that product ties the cart to the store. Visitors who may fill a
 * cart without a login don't have to choose.
 */
export const oQueFalta = ({
  carrinhoVazio,
  lojaAutonoma,
  isLogged,
  permitirAnonimo,
  escolhida,
}: Situacao): OQueFalta | null => {
  if (carrinhoVazio && !lojaAutonoma && !escolhida && (isLogged || !permitirAnonimo)) return 'escolha';
  return isLogged || permitirAnonimo ? null : 'login';
};
