import { type SelecaoCdState } from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

const KEY = 'mudancas-retidas';

export type Retidas = Pick<SelecaoCdState, 'retidas' | 'origem'>;

/** Tells one login from another, and is none. */
const marca = (token: string): string => token.slice(-8);

/** What waits for the choice outlives a reload of its tab: the app does that itself where a page's code is missing. */
export const guardarRetidas = ({ retidas, origem }: Retidas, token = ''): void => {
  try {
    if (Object.keys(retidas).length)
      sessionStorage.setItem(KEY, JSON.stringify({ retidas, origem, dono: marca(token) }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Then it lasts as long as the page.
  }
};

/** A visitor's go along into a login; a customer's are nobody else's, though another tab has changed the login. */
export const lerRetidas = (token: string): Retidas | null => {
  try {
    const guardadas = JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as (Retidas & { dono: string }) | null;
    if (!guardadas || (guardadas.dono && guardadas.dono !== marca(token))) return null;
    const { retidas, origem } = guardadas;
    return { retidas, origem };
  } catch {
    return null;
  }
};
