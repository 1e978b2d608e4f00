/*
 * Defines the actions that load the notification list and mark one notification as read. The
 * effects answer each kind of request with its Success or Failure action.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type Notificacao } from '@app/core/models/notificacao';

/**
 * `registrarNotificacaoVisualizadaSuccess` carries the `id` again because the reducer has no other
 * way to know which notification to change.
 */
export const NotificacaoActions = {
  getNotificacoes: createAction('[Notificações/API] Get Notificações'),
  getNotificacoesSuccess: createAction(
    '[Notificações/API] Get Notificações Success',
    props<{ notificacoes: Notificacao[] }>(),
  ),
  getNotificacoesFailure: createAction('[Notificações/API] Get Notificações Failure', props<{ error: ApiError }>()),

  registrarNotificacaoVisualizada: createAction('[Notificações/API] Set Notification Read', props<{ id: number }>()),
  registrarNotificacaoVisualizadaSuccess: createAction(
    '[Notificações/API] Set Notification Read Success',
    props<{ id: number }>(),
  ),
  registrarNotificacaoVisualizadaFailure: createAction(
    '[Notificações/API] Set Notification Read Failure',
    props<{ error: ApiError }>(),
  ),
};
