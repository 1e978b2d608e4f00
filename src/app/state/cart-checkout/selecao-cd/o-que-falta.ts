/** What the customer has to do before a change of the cart can be sent. */
export type OQueFalta = 'escolha' | 'login';

interface Situacao {
  carrinhoVazio: boolean;
  lojaAutonoma: boolean;
  isLogged: boolean;
  permitirAnonimo: boolean;
  /** The customer has just chosen a store for this change. */
  escolhida: boolean;
}

/**
 * The first product ties the cart to the selected store, so the customer has to choose a store before. Visitors don't
 * have to if the supermarket lets them fill a cart without a login.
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
