/*
 * Stores the referral campaign, its coupons and the outcome of the latest action. The two reads
 * share one `status` and one `error`, so these describe whichever read acted last. A separate flag
 * for each read remembers whether it failed, and data read earlier survives a later failure.
 */
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CampanhaIndicacao, type DescontoIndicacao } from '@app/core/models/campanha-indicacao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CampanhaDeIndicacaoActions } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.actions';

export const campanhaDeIndicacaoFeatureKey = 'campanha-de-indicacao';

interface CampanhaDeIndicacaoData {
  /** Null until the campaign has been read; an empty object if there is no campaign. */
  campanhaIndicacao: CampanhaIndicacao | null;
  /**
   * Set by a failed campaign read and cleared by the next successful one. A new request alone
   * leaves it unchanged.
   */
  campanhaNaoLida: boolean;
  /**
   * Null until the coupons have been read; a failed read keeps the earlier list.
   */
  cuponsDesconto: DescontoIndicacao[] | null;
  /**
   * The same flag for the coupons, independent of the campaign's.
   */
  cuponsNaoLidos: boolean;
}

export type CampanhaDeIndicacaoState = BaseState<CampanhaDeIndicacaoData, ApiError | null>;

export const initialCampanhaDeIndicacaoState: CampanhaDeIndicacaoState = {
  data: { campanhaIndicacao: null, campanhaNaoLida: false, cuponsDesconto: null, cuponsNaoLidos: false },
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Merges the new fields into `data` and keeps the others, so that one read does not erase the
 * result of the other. It always reports success, which is why the failure cases below set
 * `status` and `error` after spreading its result.
 */
const comDados = (
  { data }: CampanhaDeIndicacaoState,
  novos: Partial<CampanhaDeIndicacaoData>,
): CampanhaDeIndicacaoState => ({ data: { ...data, ...novos }, status: RequestStatus.SUCCESS, error: null });

export const campanhaDeIndicacaoReducer = createReducer(
  initialCampanhaDeIndicacaoState,
  on(
    CampanhaDeIndicacaoActions.getCampanhaIndicacao,
    CampanhaDeIndicacaoActions.getDescontosIndicacao,
    (state): CampanhaDeIndicacaoState => ({ ...state, status: RequestStatus.LOADING, error: null }),
  ),
  on(CampanhaDeIndicacaoActions.getCampanhaIndicacaoSuccess, (state, { campanhaIndicacao }) =>
    comDados(state, { campanhaIndicacao, campanhaNaoLida: false }),
  ),
  on(CampanhaDeIndicacaoActions.getDescontosIndicacaoSuccess, (state, { cuponsDesconto }) =>
    comDados(state, { cuponsDesconto, cuponsNaoLidos: false }),
  ),
  on(CampanhaDeIndicacaoActions.getCampanhaIndicacaoFailure, (state, { error }): CampanhaDeIndicacaoState => ({
    ...comDados(state, { campanhaNaoLida: true }),
    status: RequestStatus.ERROR,
    error,
  })),
  on(CampanhaDeIndicacaoActions.getDescontosIndicacaoFailure, (state, { error }): CampanhaDeIndicacaoState => ({
    ...comDados(state, { cuponsNaoLidos: true }),
    status: RequestStatus.ERROR,
    error,
  })),
);
