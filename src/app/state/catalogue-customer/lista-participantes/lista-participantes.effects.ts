/*
 * Answers a request for a list's participants by calling `ListaWsService`, and turns the result
 * into a success or failure action. `filial.id` comes from `FilialFacade`, so the caller passes
 * only the id of the list.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { ListaWsService } from '@app/core/ws/clients/lista-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ListaParticipantesActions } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.actions';

@Injectable()
export class ListaParticipantesEffects {
  private readonly actions$ = inject(Actions);
  private readonly filialFacade = inject(FilialFacade);
  private readonly listaWsService = inject(ListaWsService);

  /**
   * `switchMap` drops the reading under way when a newer request comes through. This matters
   * because the success action doesn't name its list: a late answer for list 33 would otherwise
   * fill the state after list 31 was opened.
   */
  getParticipantesLista$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ListaParticipantesActions.getParticipantesLista),
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ listaId }, filial]) =>
        this.listaWsService.getParticipantesMinhaLista(filial.id, listaId).pipe(
          mapLeitura({
            next: (itens) => ListaParticipantesActions.getParticipantesListaSuccess({ itens }),
            error: (error: ApiError) => ListaParticipantesActions.getParticipantesListaFailure({ error }),
          }),
        ),
      ),
    ),
  );
}
