import { type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';

const KEY = 'mudancas-retidas';

/**
 * Saves the waiting changes of the cart, so that a reload of this tab doesn't lose them. `dono` identifies the login of
 * the customer who made the changes; it is empty for a visitor.
 */
export const guardarRetidas = (retidas: Retidas | null, dono = ''): void => {
  try {
    if (retidas) sessionStorage.setItem(KEY, JSON.stringify({ retidas, dono }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Ignore the error: the changes are still in the state, and only a reload would lose them.
  }
};

/**
 * Returns the waiting changes that were saved before a reload. Returns null if there are none, or if another customer
 * has made them. A visitor's changes stay valid after a login.
 */
export const lerRetidas = (dono: string): Retidas | null => {
  try {
    const guardadas = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as { retidas: Retidas; dono: string } | null;
    return guardadas && (!guardadas.dono || guardadas.dono === dono) ? guardadas.retidas : null;
  } catch {
    return null;
  }
};
