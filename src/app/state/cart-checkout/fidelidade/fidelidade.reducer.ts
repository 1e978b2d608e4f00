/*
 * Keeps the loyalty discounts of a purchase together with the programme's settings. The two have
 * different sources: the discounts come from the loyalty actions, the settings from the action
 * that reports a loaded branch. That is why a reset clears the first and keeps the second.
 */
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
  /** The settings are read only once, when the app starts: a reset of the state has to keep them. */
  fidelidadeConfiguracoes: ConfiguracoesFidelidade | null;
}

export const initialFidelidadeState: FidelidadeState = {
  data: null,
  fidelidadeConfiguracoes: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * A new request or a failure keeps the earlier `data`, so discounts already loaded stay readable
 * until a success replaces them or a reset clears them. The reset starts from the initial state
 * and puts the settings back; without that, `getIsFidelidadeAtivo` would turn false. A branch
 * without loyalty settings stores null, which also makes it false.
 */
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
  on(FidelidadeActions.resetDescontosFidelidadeCompra, ({ fidelidadeConfiguracoes }): FidelidadeState => ({
    ...initialFidelidadeState,
    fidelidadeConfiguracoes,
  })),
  on(FilialActions.getFilialPorLumetraFilialIdSuccess, (state, { fidelidade }): FidelidadeState => ({
    ...state,
    fidelidadeConfiguracoes: fidelidade?.configuracoes ?? null,
  })),
);
