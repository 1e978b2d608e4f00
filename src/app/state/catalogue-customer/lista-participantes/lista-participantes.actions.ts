/*
 * Defines the request for the participants of one shopping list, and its two outcomes. The
 * outcomes don't carry `listaId`, so the reducer takes it from the request and keeps it.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ParticipanteLista } from '@app/core/models/lista';

export const ListaParticipantesActions = {
  getParticipantesLista: createAction('[Lista Participantes/Page] Get Intens Lista', props<{ listaId: number }>()),
  getParticipantesListaSuccess: createAction(
    '[ListaParticipantes/API] Get Intens Lista Success',
    props<{ itens: ParticipanteLista[] }>(),
  ),
  getParticipantesListaFailure: createAction(
    '[ListaParticipantes/API] Get Intens Lista Failure',
    props<{ error: ApiError }>(),
  ),
};
