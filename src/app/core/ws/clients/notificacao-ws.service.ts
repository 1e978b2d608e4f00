/*
 * Fetches the customer's notifications, marks them as read and saves the device's token for push
 * messages. Replies go through the checks in `refusal`, so a refusal sent with status 200 reaches
 * subscribers as an error. The check differs by operation, because not all replies need to have
 * `success`.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { toDate } from '@app/core/api/dates';
import { type WsResponse } from '@app/core/models/api';
import { type Notificacao } from '@app/core/models/notificacao';
import { type Plataforma } from '@app/core/models/tabelas/plataforma';
import { failOnRefusal, failUnlessSuccess } from '@app/core/ws/refusal';
import { WsService } from '@app/core/ws/ws.service';

/**
 * These fields arrive as texts, or not at all. `NotificacaoRecebida` describes that raw form, so
 * the compiler demands the conversion before a `Notificacao` is handed out.
 */
type Datas = 'created' | 'modified' | 'data_envio' | 'data_final';
type NotificacaoRecebida = Omit<Notificacao, Datas> & Partial<Record<Datas, string | null>>;

@Injectable({ providedIn: 'root' })
export class NotificacaoWsService {
  private readonly ws = inject(WsService);

  /**
   * The refusal check comes first, or a refused request without a list would look like an empty
   * list of notifications. An accepted reply without a list does give an empty one.
   */
  getNotificacoes(filialId: number): Observable<WsResponse & { notificacoes: Notificacao[] }> {
    return this.ws.get<WsResponse & { notificacoes?: NotificacaoRecebida[] }>('/loja/notificacoes', { filialId }).pipe(
      map(failOnRefusal),
      map((reply) => ({
        ...reply,
        notificacoes: (reply.notificacoes ?? []).map((notificacao) => ({
          ...notificacao,
          created: toDate(notificacao.created),
          modified: toDate(notificacao.modified),
          data_envio: toDate(notificacao.data_envio),
          data_final: toDate(notificacao.data_final),
        })),
      })),
    );
  }

  /**
   * Fails unless the reply has `success: true`, so a reply without that field counts as a refusal.
   */
  saveToken(token: string, platform: Plataforma, filialId: number): Observable<WsResponse> {
    return this.ws
      .post<WsResponse>('/loja/notificacoes/save_token', { token, platform }, { filialId })
      .pipe(map(failUnlessSuccess));
  }

  setNotificationRead(notificationId: number): Observable<WsResponse | null> {
    return this.marcarLida('/loja/notificacoes/set_notification_read', notificationId);
  }

  /** Marks a notification as read by the customer who is logged in. For visitors, use `setNotificationRead`. */
  setNotificationReadByClient(notificationId: number): Observable<WsResponse | null> {
    return this.marcarLida('/loja/notificacoes/set_notification_read_by_client', notificationId);
  }

  /** The reply may be empty, which also means success. */
  private marcarLida(path: string, notificationId: number): Observable<WsResponse | null> {
    // The `&&` hands a null reply on as it is. Without it, `failUnlessSuccess` would read
    // `success` of null and throw a TypeError.
    return this.ws
      .post<WsResponse | null>(path, { notificationId })
      .pipe(map((reply) => reply && failUnlessSuccess(reply)));
  }
}
