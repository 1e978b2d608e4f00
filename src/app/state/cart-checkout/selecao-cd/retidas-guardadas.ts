import { guardarNaAba, lerDaAba } from '@app/state/base/guardado-na-aba';
import { type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';

const KEY = 'mudancas-retidas';

/**
 * Saves the waiting changes of the cart, so that a reload of this tab doesn't lose them. `dono` identifies the login of
 * the customer who made the changes; it is empty for a visitor.
 */
export const guardarRetidas = (retidas: Retidas | null, dono = ''): void =>
  guardarNaAba(KEY, retidas && { retidas, dono });

/**
 * Returns the waiting changes that were saved before a reload. Returns null if there are none, or if another customer
 * has made them. A visitor's changes stay valid after a login.
 */
export const lerRetidas = (dono: string): Retidas | null => {
  const guardadas = lerDaAba<{ retidas: Retidas; dono: string }>(KEY);
  return guardadas && (!guardadas.dono || guardadas.dono === dono) ? guardadas.retidas : null;
};
