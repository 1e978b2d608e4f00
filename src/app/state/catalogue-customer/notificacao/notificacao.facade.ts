/*
 * Offers the notification state as streams and turns calls into actions. Loading and marking as
 * read go through the store and its effects, while opening a page goes straight to the push
 * service, so it follows the same rules as a tapped push message.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { type DadosNotificacao } from '@app/core/models/notificacao';
import { NotificacaoActions } from '@app/state/catalogue-customer/notificacao/notificacao.actions';
import { notificacaoSelectors } from '@app/state/catalogue-customer/notificacao/notificacao.selectors';
import { PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';

@Injectable({ providedIn: 'root' })
export class NotificacaoFacade {
  private readonly store = inject(Store);
  private readonly pushNotificationService = inject(PushNotificationService);

  readonly notificacoes$ = this.store.select(notificacaoSelectors.getNotificacoesArray);
  readonly loaded$ = this.store.select(notificacaoSelectors.isLoaded);
  readonly hasError$ = this.store.select(notificacaoSelectors.hasError);
  readonly quantidadeNaoLidas$ = this.store.select(notificacaoSelectors.getQuantidadeNaoLidas);

  getNotificacoes(): void {
    this.store.dispatch(NotificacaoActions.getNotificacoes());
  }

  /**
   * Doesn't mark the notification as read; that takes a separate call to
   * `registrarNotificacaoVisualizada`.
   */
  abrirPaginaNotificacao(notificacao: DadosNotificacao): void {
    this.pushNotificationService.performAction(notificacao);
  }

  /**
   * The unread count changes only after the request succeeds.
   */
  registrarNotificacaoVisualizada(id: number): void {
    this.store.dispatch(NotificacaoActions.registrarNotificacaoVisualizada({ id }));
  }
}
