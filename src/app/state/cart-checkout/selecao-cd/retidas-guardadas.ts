import { type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';

const KEY = 'mudancas-retidas';

/** Changes that wait for the customer outlive a reload of their tab. `dono`: the login that they were made with. */
export const guardarRetidas = (retidas: Retidas | null, dono = ''): void => {
  try {
    if (retidas) sessionStorage.setItem(KEY, JSON.stringify({ retidas, dono }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Then they last as long as the page.
  }
};

/** A visitor's changes go along into a login; a customer's are nobody else's, though another tab has changed the login. */
export const lerRetidas = (dono: string): Retidas | null => {
  try {
    const guardadas = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as { retidas: Retidas; dono: string } | null;
    return guardadas && (!guardadas.dono || guardadas.dono === dono) ? guardadas.retidas : null;
  } catch {
    return null;
  }
};
