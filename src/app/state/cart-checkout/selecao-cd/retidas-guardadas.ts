import { type Action } from '@ngrx/store';
import { type SelecaoCdState } from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

/** What waits for the choice, and what waits for the login after it. */
const [RETIDAS, SEM_LOGIN] = ['mudancas-retidas', 'mudancas-sem-login'];

export type Retidas = Pick<SelecaoCdState, 'retidas' | 'origem'>;

/** What waits outlives a reload of its tab: the app does that itself where a page's code is missing. */
const guardar = (key: string, valor: object | false): void => {
  try {
    if (valor) sessionStorage.setItem(key, JSON.stringify(valor));
    else sessionStorage.removeItem(key);
  } catch {
    // Then it lasts as long as the page.
  }
};

const ler = (key: string): unknown => {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? 'null');
  } catch {
    return null;
  }
};

export const guardarRetidas = ({ retidas, origem }: Retidas, dono = ''): void =>
  guardar(RETIDAS, Object.keys(retidas).length > 0 && { retidas, origem, dono });

/** A visitor's go along into a login; a customer's are nobody else's, though another tab has changed the login. */
export const lerRetidas = (dono: string): Retidas | null => {
  const guardadas = ler(RETIDAS) as (Retidas & { dono: string }) | null;
  if (!guardadas || (guardadas.dono && guardadas.dono !== dono)) return null;
  const { retidas, origem } = guardadas;
  return { retidas, origem };
};

export const guardarSemLogin = (mudancas: Action[]): void => guardar(SEM_LOGIN, mudancas.length > 0 && mudancas);
export const lerSemLogin = (): Action[] => (ler(SEM_LOGIN) ?? []) as Action[];
