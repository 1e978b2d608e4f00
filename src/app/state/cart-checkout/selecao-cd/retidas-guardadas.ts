import { type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';

const KEY = 'mudancas-retidas';

/**
 * Saves the changes of the cart that wait for a choice or login of the customer, so that a reload of this tab doesn't
 * lose them. `dono` identifies the login with which the changes were made.
 */
export const guardarRetidas = (retidas: Retidas | null, dono = ''): void => {
  try {
    if (retidas) sessionStorage.setItem(KEY, JSON.stringify({ retidas, dono }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Ignore the error: if the browser refuses to save the changes, they are only lost at a reload.
  }
};

/**
 * Returns the changes that were saved before a reload. Returns null if there are none, or if another customer has made
 * them. A visitor's changes stay valid after a login.
 */
export const lerRetidas = (dono: string): Retidas | null => {
  try {
    const guardadas = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as { retidas: Retidas; dono: string } | null;
    return guardadas && (!guardadas.dono || guardadas.dono === dono) ? guardadas.retidas : null;
  } catch {
    return null;
  }
};
