import { type SelecaoCdState } from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

const KEY = 'mudancas-retidas';

export type Retidas = Pick<SelecaoCdState, 'retidas' | 'origem'>;

/** What waits for the choice outlives a reload of its tab: the app does that itself where a page's code is missing. */
export const guardarRetidas = ({ retidas, origem }: Retidas): void => {
  try {
    if (Object.keys(retidas).length) sessionStorage.setItem(KEY, JSON.stringify({ retidas, origem }));
    else sessionStorage.removeItem(KEY);
  } catch {
    // Then it lasts as long as the page.
  }
};

export const lerRetidas = (): Retidas | null => {
  try {
    return JSON.parse(sessionStorage.getItem(KEY) ?? 'null') as Retidas | null;
  } catch {
    return null;
  }
};
