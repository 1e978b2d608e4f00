import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { catchError, concatMap, EMPTY, type Observable, type Subscription, take } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type DadosNotificacao } from '@app/core/models/notificacao';
import { Plataforma } from '@app/core/models/tabelas/plataforma';
import { PushNotifications } from '@app/core/native/push-notifications';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { ClienteWsService } from '@app/core/ws/clients/cliente-ws.service';
import { NotificacaoWsService } from '@app/core/ws/clients/notificacao-ws.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { getDestino } from '@app/state/catalogue-customer/notificacao/destino-notificacao';

const tokenKey = 'notification_token';

@Injectable({ providedIn: 'root' })
export class PushNotificationService {
  private readonly storage = inject(Storage);
  private readonly router = inject(Router);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteWsService = inject(ClienteWsService);
  private readonly notificacaoWsService = inject(NotificacaoWsService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly overlaysService = inject(OverlaysService);

  /**
   * Sends the device's token for push messages to the store whenever a `filial` has loaded. A new token replaces this
   * subscription.
   */
  private tokenSending?: Subscription;
  /** The last request that registers the device for a customer, or removes it. */
  private deviceCall?: Subscription;

  async initialize(): Promise<void> {
    // Add the listener before asking for permission: an iPhone reports its token only once, maybe immediately.
    await this.registerListener();
    await this.requestPermission();
    await this.pushNotificationReceived();
    await this.pushNotificationActionPerformed();
  }

  async requestPermission(): Promise<void> {
    let { receive } = await PushNotifications.checkPermissions();
    if (receive === 'prompt') ({ receive } = await PushNotifications.requestPermissions());
    if (receive === 'granted') await this.register();
  }

  /** Requests a token for push messages. The token arrives in the `registration` event. */
  register(): Promise<void> {
    return PushNotifications.register();
  }

  async registerListener(): Promise<void> {
    await PushNotifications.addListener('registration', ({ value }) => this.handleToken(value));
    await PushNotifications.addListener('registrationError', (error) =>
      console.error('Error ao registrar: ' + JSON.stringify(error)),
    );
  }

  async pushNotificationReceived(): Promise<void> {
    await PushNotifications.addListener('pushNotificationReceived', ({ title, data }) => {
      // An iPhone has already shown the push message: the app must not show it again.
      if (data && this.plataforma !== Plataforma.IOS) void this.showMessage(title, this.generateNotificationData(data));
    });
  }

  async pushNotificationActionPerformed(): Promise<void> {
    await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => {
      if (!notification?.data) return;
      const dados = this.generateNotificationData(notification.data);
      this.performAction(dados);
      this.markRead(dados);
    });
  }

  registrarDispositivo(): void {
    this.callForDevice((token, filialId) =>
      this.clienteWsService.registrarDispositivo(token, this.plataforma, filialId),
    );
  }

  removerDispositivo(): void {
    this.callForDevice((token, filialId) => this.clienteWsService.removerDispositivo(token, filialId));
  }

  saveNotificationToken(token: string): void {
    this.storage.setItem(tokenKey, token);
  }

  getNotificationToken(): string | null {
    return this.storage.getItem(tokenKey);
  }

  /** Opens the page that the notification is about. If the notification has expired, opens a dialog instead. */
  performAction(dados: DadosNotificacao | null | undefined): void {
    const model = dados?.model === 'push_transacional' && dados.page ? dados.page : dados?.model;
    const destino = dados && model && getDestino(model, dados);
    if (!destino) return;

    if (destino.disponivel) {
      const { rota, id, slug } = destino;
      this.overlaysService.clearIfAllowed();
      void this.router.navigate([rota, id, slug].filter(Boolean).map(String));
    } else {
      this.showDialogNotificacaoExpirada(model);
    }
  }

  /** Marks a notification as read. The request is sent when the caller subscribes. */
  setNotificationRead(id: number): Observable<unknown> {
    return this.clienteTokenService.getToken()
      ? this.notificacaoWsService.setNotificationReadByClient(id)
      : this.notificacaoWsService.setNotificationRead(id);
  }

  generateNotificationData(data: Record<string, string>): DadosNotificacao {
    return this.plataforma === Plataforma.IOS
      ? Object.fromEntries(Object.entries(data).map(([nome, valor]) => [nome.replace('gcm.notification.', ''), valor]))
      : data;
  }

  showDialogNotificacaoExpirada(model: string): void {
    this.dialogService
      .perguntar({
        title: `${model} Indisponível`,
        subTitle: `Infelizmente a notificação para ${model === 'Produto' ? 'esse' : 'essa'} ${model} está expirada!`,
      })
      .subscribe();
  }

  /**
   * Sends a request about this device, and retries it after a short loss of the network. The next login or logout
   * cancels the request.
   */
  private callForDevice(call: (token: string, filialId: number) => Observable<unknown>): void {
    const token = this.getNotificationToken();
    if (!token) return;
    this.deviceCall?.unsubscribe();
    this.deviceCall = this.filialFacade.filial$
      .pipe(
        take(1),
        concatMap(({ id }) => ignoreFailure(call(token, id).pipe(insistir()))),
      )
      .subscribe();
  }

  private get plataforma(): Plataforma {
    return Capacitor.getPlatform() === Plataforma.IOS ? Plataforma.IOS : Plataforma.ANDROID;
  }

  private handleToken(token: string): void {
    if (token === this.getNotificationToken()) return;
    this.saveNotificationToken(token);
    this.tokenSending?.unsubscribe();
    this.tokenSending = this.filialFacade.filial$
      .pipe(concatMap(({ id }) => ignoreFailure(this.notificacaoWsService.saveToken(token, this.plataforma, id))))
      .subscribe();
  }

  private async showMessage(title: string | undefined, dados: DadosNotificacao): Promise<void> {
    this.markRead(dados);
    const message = await this.messageService.openInfoMessage(title || 'Você recebeu uma nova notificação', 2);
    message.setInput('pressable', true);
    message.instance.messageClick.subscribe(() => {
      this.messageService.clearMessage(message);
      this.performAction(dados);
    });
  }

  /** In a push message every value is text, but the store expects the id as a number. */
  private markRead(dados: DadosNotificacao): void {
    const id = Number(dados.id);
    if (id) ignoreFailure(this.setNotificationRead(id)).subscribe();
  }
}

const ignoreFailure = <Answer>(call: Observable<Answer>): Observable<Answer> => call.pipe(catchError(() => EMPTY));
