/*
 * Keeps the participants of one list at a time, with the id of that list and the status of its
 * request. A request records the id first; the outcome then fills in the data or the error.
 */
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createReducer, on } from '@ngrx/store';
import { type ApiErrorBody } from '@app/core/models/api';
import { type ParticipanteLista } from '@app/core/models/lista';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { ListaParticipantesActions } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.actions';

export const listaParticipantesFeatureKey = 'lista-participantes';

/**
 * `listaId` is the list requested last, or null before the first request. `data` belongs to that
 * list.
 */
export interface ListaParticipantesState extends BaseState<EntityState<ParticipanteLista>, ApiErrorBody | null> {
  listaId: number | null;
}

/**
 * No `selectId` is given, so the adapter takes the key of a participant from its `id` field.
 */
export const listaParticipantesAdapter = createEntityAdapter<ParticipanteLista>();

export const initialListaParticipantesState: ListaParticipantesState = {
  data: listaParticipantesAdapter.getInitialState(),
  listaId: null,
  status: RequestStatus.PENDING,
  error: null,
};

/**
 * Another list's participants are removed as soon as a request names a new id, so they don't show
 * under the wrong list. A repeated request for the same id keeps them visible while it loads, and
 * a failure leaves them too.
 */
export const listaParticipantesReducer = createReducer(
  initialListaParticipantesState,
  on(ListaParticipantesActions.getParticipantesLista, (state, { listaId }): ListaParticipantesState => ({
    data: listaId === state.listaId ? state.data : listaParticipantesAdapter.removeAll(state.data),
    listaId,
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(ListaParticipantesActions.getParticipantesListaSuccess, (state, { itens }): ListaParticipantesState => ({
    ...state,
    data: listaParticipantesAdapter.setAll(itens, state.data),
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(ListaParticipantesActions.getParticipantesListaFailure, (state, { error }): ListaParticipantesState => ({
    ...state,
    status: RequestStatus.ERROR,
    error: error.error,
  })),
);
