import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type ApiError } from '@app/core/models/api';
import { type Notificacao } from '@app/core/models/notificacao';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';

export const notificacaoFeatureKey = 'notificacao';

export type NotificacaoState = BaseState<null, ApiError | null> & EntityState<Notificacao>;

export const notificacaoAdapter = createEntityAdapter<Notificacao>();

export const initialNotificacaoState: NotificacaoState = notificacaoAdapter.getInitialState({
  data: null,
  status: RequestStatus.PENDING,
  error: null,
});
