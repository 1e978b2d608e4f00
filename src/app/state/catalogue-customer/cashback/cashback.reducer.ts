import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ExtratoCashback, type ExtratoCashbackItem } from '@app/core/models/cashback';
import { RequestStatus } from '@app/state/base/request-status';
import { CashbackActions } from '@app/state/catalogue-customer/cashback/cashback.actions';

export const cashbackFeatureKey = 'cashback';

export interface CashbackState {
  saldoCashback: number;
  extrato: ExtratoCashbackItem[];
  ultimaAtualizacao: Date | null;
  saldoError: ApiError | null;
  extratoError: ApiError | null;
  exibeCashback: boolean;
  extratoCompleto: boolean;
  /** The smallest amount of cashback that a payment may use. */
  valorMinimo: number;
  alterarSenhaAtivo: boolean;
  status: RequestStatus;
  /**
   * True while a new cashback password is being saved. `status` can't tell this, because requests for data change it,
   * too.
   */
  alterandoSenha: boolean;
}

export const initialCashbackState: CashbackState = {
  saldoCashback: 0,
  extrato: [],
  ultimaAtualizacao: null,
  saldoError: null,
  extratoError: null,
  exibeCashback: false,
  extratoCompleto: false,
  valorMinimo: 0.01,
  alterarSenhaAtivo: true,
  status: RequestStatus.PENDING,
  alterandoSenha: false,
};

/**
 * Each cashback provider has its own field names. `||` is used because fields of another provider may be present, but
 * empty or 0.
 */
const itemDoExtrato = (linha: ExtratoCashback): ExtratoCashbackItem => ({
  id: linha.des_nsu || linha.transactionId,
  descricao: linha.des_obs || linha.description,
  tipo_transacao: linha.tipo_transacao || linha.operation,
  data: linha.dat_transacao || linha.eventDate,
  valor: linha.value || linha.vlr_extrato || 0,
});

export const cashbackReducer = createReducer(
  initialCashbackState,
  on(CashbackActions.getSaldoCashback, (state): CashbackState => ({
    ...state,
    status: RequestStatus.LOADING,
    saldoError: null,
  })),
  on(CashbackActions.getSaldoCashbackSuccess, (state, { saldo, exibeCashback }): CashbackState => ({
    ...state,
    saldoCashback: saldo?.saldo ?? 0,
    ultimaAtualizacao: new Date(),
    exibeCashback,
    status: RequestStatus.SUCCESS,
    saldoError: null,
  })),
  on(CashbackActions.getSaldoCashbackFailure, (state, { error }): CashbackState => ({
    ...state,
    status: RequestStatus.ERROR,
    saldoError: error,
  })),
  on(CashbackActions.getExtratoCashback, CashbackActions.carregarMaisExtratoCashback, (state): CashbackState => ({
    ...state,
    status: RequestStatus.LOADING,
    extratoError: null,
  })),
  on(CashbackActions.getExtratoCashbackSuccess, (state, { extrato }): CashbackState => ({
    ...state,
    extrato: extrato.map(itemDoExtrato),
    extratoCompleto: false,
    status: RequestStatus.SUCCESS,
    extratoError: null,
  })),
  on(CashbackActions.carregarMaisExtratoCashbackSuccess, (state, { extrato }): CashbackState => ({
    ...state,
    extrato: [...state.extrato, ...extrato.map(itemDoExtrato)],
    extratoCompleto: extrato.length === 0,
    status: RequestStatus.SUCCESS,
    extratoError: null,
  })),
  on(CashbackActions.getExtratoCashbackFailure, (state, { error }): CashbackState => ({
    ...state,
    status: RequestStatus.ERROR,
    extratoError: error,
  })),
  on(CashbackActions.alterarSenhaCashback, (state): CashbackState => ({ ...state, alterandoSenha: true })),
  on(
    CashbackActions.alterarSenhaCashbackSuccess,
    CashbackActions.alterarSenhaCashbackFailure,
    (state): CashbackState => ({ ...state, alterandoSenha: false }),
  ),
  // `isIdever` is true for a certain cashback provider. With this provider a payment must use at least R$ 1 of
  // cashback, and the cashback password can't be changed in the app.
  on(CashbackActions.setConfiguracoesCashback, (state, { isIdever }): CashbackState => ({
    ...state,
    valorMinimo: isIdever ? 1 : initialCashbackState.valorMinimo,
    alterarSenhaAtivo: !isIdever,
  })),
);
