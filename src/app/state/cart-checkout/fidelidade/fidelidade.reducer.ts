import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type DescontoFidelidade } from '@app/core/models/desconto';
import { type ConfiguracoesFidelidade } from '@app/core/models/filial-omnichannel';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { FidelidadeActions } from '@app/state/cart-checkout/fidelidade/fidelidade.actions';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';

export const fidelidadeFeatureKey = 'fidelidade';

export interface FidelidadeState extends BaseState<DescontoFidelidade | null> {
  /** Both come with the branch, once per start. */
  isFidelidadeAtivo: boolean;
  fidelidadeConfiguracoes: ConfiguracoesFidelidade | null;
}

export const initialFidelidadeState: FidelidadeState = {
  data: null,
  isFidelidadeAtivo: false,
  fidelidadeConfiguracoes: null,
  status: RequestStatus.PENDING,
  error: null,
};

export const fidelidadeReducer = createReducer(
  initialFidelidadeState,
  on(FidelidadeActions.getDescontosFidelidadeCompra, (state): FidelidadeState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(FidelidadeActions.getDescontosFidelidadeCompraSuccess, (state, { descontoFidelidade }): FidelidadeState => ({
    ...state,
    data: descontoFidelidade,
    status: RequestStatus.SUCCESS,
  })),
  on(FidelidadeActions.getDescontosFidelidadeCompraFailure, (state, { error }): FidelidadeState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
  // What the branch has said holds for the next purchase too.
  on(
    FidelidadeActions.resetDescontosFidelidadeCompra,
    ({ isFidelidadeAtivo, fidelidadeConfiguracoes }): FidelidadeState => ({
      ...initialFidelidadeState,
      isFidelidadeAtivo,
      fidelidadeConfiguracoes,
    }),
  ),
  on(FidelidadeActions.setFidelidadeAtivo, (state, { isFidelidadeAtivo }): FidelidadeState => ({
    ...state,
    isFidelidadeAtivo,
  })),
  on(FilialActions.getFilialPorLumetraFilialIdSuccess, (state, { fidelidade }): FidelidadeState => ({
    ...state,
    fidelidadeConfiguracoes: fidelidade?.configuracoes ?? null,
  })),
);
