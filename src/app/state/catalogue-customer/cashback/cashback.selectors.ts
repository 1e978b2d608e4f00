/*
 * Reads single fields of the cashback state, starting from the feature slice registered under
 * `cashbackFeatureKey`. A selector recomputes only when that slice is replaced, and emits only
 * when its own result differs. `isLoading` joins two flags: it is true while `status` is LOADING
 * or while a new password is being saved, because the password actions leave `status` as it is.
 */
import { createFeatureSelector, createSelector } from '@ngrx/store';
import { RequestStatus } from '@app/state/base/request-status';
import { cashbackFeatureKey, type CashbackState } from '@app/state/catalogue-customer/cashback/cashback.reducer';

const getCashback = createFeatureSelector<CashbackState>(cashbackFeatureKey);

export const cashbackSelectors = {
  getSaldoCashback: createSelector(getCashback, ({ saldoCashback }) => saldoCashback),
  getExtrato: createSelector(getCashback, ({ extrato }) => extrato),
  getUltimaAtualizacao: createSelector(getCashback, ({ ultimaAtualizacao }) => ultimaAtualizacao),
  getSaldoError: createSelector(getCashback, ({ saldoError }) => saldoError),
  getExtratoError: createSelector(getCashback, ({ extratoError }) => extratoError),
  getExibeCashback: createSelector(getCashback, ({ exibeCashback }) => exibeCashback),
  getExtratoCompleto: createSelector(getCashback, ({ extratoCompleto }) => extratoCompleto),
  getValorMinimo: createSelector(getCashback, ({ valorMinimo }) => valorMinimo),
  getAlterarSenhaAtivo: createSelector(getCashback, ({ alterarSenhaAtivo }) => alterarSenhaAtivo),
  isLoading: createSelector(
    getCashback,
    ({ status, alterandoSenha }) => status === RequestStatus.LOADING || alterandoSenha,
  ),
};
