import { type Action, type ActionReducer } from '@ngrx/store';
import { pick } from 'es-toolkit';
import { centroDistribuicaoFeatureKey } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.reducer';
import {
  fidelidadeFeatureKey,
  type FidelidadeState,
  initialFidelidadeState,
} from '@app/state/cart-checkout/fidelidade/fidelidade.reducer';
import { aplicativoFeatureKey } from '@app/state/catalogue-customer/aplicativo/aplicativo.reducer';
import { bucketsFeatureKey } from '@app/state/catalogue-customer/buckets/buckets.reducer';
import {
  cashbackFeatureKey,
  type CashbackState,
  initialCashbackState,
} from '@app/state/catalogue-customer/cashback/cashback.reducer';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { clienteFeatureKey, type ClienteState } from '@app/state/catalogue-customer/cliente/cliente.reducer';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { filialFeatureKey } from '@app/state/catalogue-customer/filial/filial.reducer';
import { institucionalFeatureKey } from '@app/state/catalogue-customer/institucional/institucional.feature-key';
import { parametrosFeatureKey } from '@app/state/catalogue-customer/parametros/parametros.reducer';
import { endedLoginsFeatureKey } from '@app/state/ended-logins';

export interface AppState {
  [feature: string]: unknown;
  [cashbackFeatureKey]?: CashbackState;
  [clienteFeatureKey]?: ClienteState;
  [fidelidadeFeatureKey]?: FidelidadeState;
  [endedLoginsFeatureKey]?: number;
}

/** The features that hold data of the store, not of the customer. */
const KEPT = [
  aplicativoFeatureKey,
  parametrosFeatureKey,
  institucionalFeatureKey,
  filialFeatureKey,
  centroDistribuicaoFeatureKey,
  bucketsFeatureKey,
];

/** At a logout, resets all features but those in `KEPT`, and raises the counter that restarts the effects. */
export const logoutMetaReducer =
  (reducer: ActionReducer<AppState>): ActionReducer<AppState> =>
  (state, action) =>
    reducer(state && isLeaving(state, action) ? storeOnly(state) : state, action);

/** Returns true at a logout, and at a login while another customer is still logged in. */
const isLeaving = (state: AppState, { type }: Action): boolean =>
  type === ClienteActions.logoutSuccess.type ||
  (LOGINS.some((login) => login.type === type) && Boolean(state[clienteFeatureKey]?.data.token));

/**
 * Returns the state without the customer's data. Cashback and loyalty programme also hold settings of the store, which
 * are kept.
 */
const storeOnly = (state: AppState): AppState => {
  const { [cashbackFeatureKey]: cashback, [fidelidadeFeatureKey]: fidelidade } = state;
  return {
    ...pick(state, KEPT),
    [endedLoginsFeatureKey]: (state[endedLoginsFeatureKey] ?? 0) + 1,
    ...(cashback && {
      [cashbackFeatureKey]: { ...initialCashbackState, ...pick(cashback, ['valorMinimo', 'alterarSenhaAtivo']) },
    }),
    ...(fidelidade && {
      [fidelidadeFeatureKey]: {
        ...initialFidelidadeState,
        ...pick(fidelidade, ['fidelidadeConfiguracoes']),
      },
    }),
  };
};
