import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type CampanhaIndicacao, type DescontoIndicacao } from '@app/core/models/campanha-indicacao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CampanhaDeIndicacaoActions } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.actions';

export const campanhaDeIndicacaoFeatureKey = 'campanha-de-indicacao';

/** Null until the store has answered. */
interface CampanhaDeIndicacaoData {
  /** Without fields while there is none. */
  campanhaIndicacao: CampanhaIndicacao | null;
  campanhaFalhou: boolean;
  cuponsDesconto: DescontoIndicacao[] | null;
  cuponsFalharam: boolean;
}

export type CampanhaDeIndicacaoState = BaseState<CampanhaDeIndicacaoData, ApiError | null>;

export const initialCampanhaDeIndicacaoState: CampanhaDeIndicacaoState = {
  data: { campanhaIndicacao: null, campanhaFalhou: false, cuponsDesconto: null, cuponsFalharam: false },
  status: RequestStatus.PENDING,
  error: null,
};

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
    comDados(state, { campanhaIndicacao, campanhaFalhou: false }),
  ),
  on(CampanhaDeIndicacaoActions.getDescontosIndicacaoSuccess, (state, { cuponsDesconto }) =>
    comDados(state, { cuponsDesconto, cuponsFalharam: false }),
  ),
  on(CampanhaDeIndicacaoActions.getCampanhaIndicacaoFailure, (state, { error }): CampanhaDeIndicacaoState => ({
    ...comDados(state, { campanhaFalhou: true }),
    status: RequestStatus.ERROR,
    error,
  })),
  on(CampanhaDeIndicacaoActions.getDescontosIndicacaoFailure, (state, { error }): CampanhaDeIndicacaoState => ({
    ...comDados(state, { cuponsFalharam: true }),
    status: RequestStatus.ERROR,
    error,
  })),
);
