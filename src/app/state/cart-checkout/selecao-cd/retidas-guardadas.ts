import { type Retidas } from '@app/state/cart-checkout/selecao-cd/mudancas';

const KEY = 'mudancas-retidas';

/** Changes that wait for the customer outlive a reload of their tab. `dono`: the login that they were made with. */
export const guardarRetidas = (retidas: Retidas | null, dono = ''): void => {
  try {
    if (retidas) sessionStorage.setItem(KEY, JSON.stringify({ retidas, dono }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Without storage the changes last until the next reload.
  }
};

/** A visitor's changes stay valid after a login. A customer's don't if another tab has logged in somebody else. */
export const lerRetidas = (dono: string): Retidas | null => {
  try {
    const guardadas = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as { retidas: Retidas; dono: string } | null;
    return guardadas && (!guardadas.dono || guardadas.dono === dono) ? guardadas.retidas : null;
  } catch {
    return null;
  }
};
