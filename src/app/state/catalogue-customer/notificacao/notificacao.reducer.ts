/*
 * Keeps the notifications as entities by `id`, next to the status and error of the last load. A
 * successful load replaces the whole list; a failed one keeps the old entities and only records
 * the error. Marking as read changes a single entity and leaves the load status alone.
 */
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Notificacao } from '@app/core/models/notificacao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { NotificacaoActions } from '@app/state/catalogue-customer/notificacao/notificacao.actions';

export const notificacaoFeatureKey = 'notificacao';

export type NotificacaoState = BaseState<null, ApiError | null> & EntityState<Notificacao>;

/**
 * Without a `sortComparer`, the adapter keeps the order in which the list arrived.
 */
export const notificacaoAdapter = createEntityAdapter<Notificacao>();

export const initialNotificacaoState: NotificacaoState = notificacaoAdapter.getInitialState({
  data: null,
  status: RequestStatus.PENDING,
  error: null,
});

export const notificacaoReducer = createReducer(
  initialNotificacaoState,
  on(NotificacaoActions.getNotificacoes, (state): NotificacaoState => ({
    ...state,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(NotificacaoActions.getNotificacoesSuccess, (state, { notificacoes }) =>
    notificacaoAdapter.setAll(notificacoes, { ...state, status: RequestStatus.SUCCESS, error: null }),
  ),
  on(NotificacaoActions.getNotificacoesFailure, (state, { error }): NotificacaoState => ({
    ...state,
    status: RequestStatus.ERROR,
    error,
  })),
  on(NotificacaoActions.registrarNotificacaoVisualizadaSuccess, (state, { id }): NotificacaoState => {
    const notificacao = state.entities[id];
    if (!notificacao) return state;
    const [minha, ...outras] = notificacao.cliente_notificacoes;
    // Only the first entry holds the mark that the unread selector reads. `[{ visualizada: false
    // }]` becomes `[{ visualizada: true }]` as a copy, and an empty list stays empty.
    const cliente_notificacoes = minha ? [{ ...minha, visualizada: true }, ...outras] : [];
    return notificacaoAdapter.updateOne({ id, changes: { cliente_notificacoes } }, state);
  }),
);
