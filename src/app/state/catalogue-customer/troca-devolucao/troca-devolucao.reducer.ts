/*
 * Keeps the purchase for an exchange or return and the progress of its request. The three actions
 * move `status` from `PENDING` through `LOADING` to `SUCCESS` or `ERROR`, and a new request starts
 * the round again.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type CompraTrocaDevolucao } from '@app/core/models/compra';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { TrocaDevolucaoActions } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.actions';

export const trocaDevolucaoFeatureKey = 'troca-devolucao';

/** `data` is the purchase that was read last, maybe during an earlier visit to the page. */
export type TrocaDevolucaoState = BaseState<CompraTrocaDevolucao | null, string | null>;

export const initialTrocaDevolucaoState: TrocaDevolucaoState = {
  data: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Loading and failure keep the old `data`, so a purchase in the state may not be the one that was
 * requested last. `status` tells whether it is. Success replaces the whole state.
 */
export const trocaDevolucaoReducer = createReducer(
  initialTrocaDevolucaoState,
  on(TrocaDevolucaoActions.getCompra, (state): TrocaDevolucaoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(TrocaDevolucaoActions.getCompraSuccess, (_state, { compra }): TrocaDevolucaoState => ({
    data: compra,
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(TrocaDevolucaoActions.getCompraFailure, (state, { error }): TrocaDevolucaoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
