/*
 * Sends the requests behind the notification actions and turns their results into Success or
 * Failure actions for the reducer. Loading asks for the list of the current `filial`; marking as
 * read goes through the push service, which picks the endpoint by whether a customer token exists.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { concatMap, switchMap } from 'rxjs';
import { type ApiError } from '@app/core/models/api';
import { type Notificacao } from '@app/core/models/notificacao';
import { NotificacaoWsService } from '@app/core/ws/clients/notificacao-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { NotificacaoActions } from '@app/state/catalogue-customer/notificacao/notificacao.actions';
import { PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';

@Injectable()
export class NotificacaoEffects {
  private readonly actions$ = inject(Actions);
  private readonly notificacaoWsService = inject(NotificacaoWsService);
  private readonly pushNotificationService = inject(PushNotificationService);
  private readonly filialFacade = inject(FilialFacade);

  /**
   * With `switchMap`, a newer load drops the one still running, so a late answer can't overwrite a
   * fresher list.
   */
  getNotificacoes$ = createEffect(() =>
    this.actions$.pipe(
      ofType(NotificacaoActions.getNotificacoes),
      attachLatest(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.notificacaoWsService.getNotificacoes(filial.id).pipe(
          mapLeitura({
            // `comLeituras` must run before the list reaches the store: the reducer and the unread
            // selector destructure `cliente_notificacoes` and would throw if it were undefined.
            next: ({ notificacoes }) =>
              NotificacaoActions.getNotificacoesSuccess({ notificacoes: notificacoes.map(comLeituras) }),
            error: (error: ApiError) => NotificacaoActions.getNotificacoesFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getNotificacoesFailure$ = mostrarRecusa(NotificacaoActions.getNotificacoesFailure);

  /**
   * `concatMap` sends the read marks one after another and cancels none. If 9 and 4 are marked in
   * quick succession, both get their Success action; `switchMap` could lose the one for 9.
   */
  registrarNotificacaoVisualizada$ = createEffect(() =>
    this.actions$.pipe(
      ofType(NotificacaoActions.registrarNotificacaoVisualizada),
      concatMap(({ id }) =>
        this.pushNotificationService.setNotificationRead(id).pipe(
          mapResponse({
            next: () => NotificacaoActions.registrarNotificacaoVisualizadaSuccess({ id }),
            // The error is handled inside the inner pipe, so one failed request doesn't end the
            // effect and later ids are still sent.
            error: (error: ApiError) => NotificacaoActions.registrarNotificacaoVisualizadaFailure({ error }),
          }),
        ),
      ),
    ),
  );
}

/** Adds `cliente_notificacoes` if it is missing, because the store doesn't send an empty list. */
const comLeituras = (notificacao: Notificacao): Notificacao => ({
  ...notificacao,
  cliente_notificacoes: (notificacao as Partial<Notificacao>).cliente_notificacoes ?? [],
});
