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
 * Returns what the customer has to do before a change of the cart can be sent, or null if the change can be sent now.
 * The first product ties the cart to a store: that is why the app asks for a store only while the cart is empty.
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
