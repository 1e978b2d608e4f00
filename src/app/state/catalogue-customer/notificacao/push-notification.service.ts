import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { catchError, concatMap, EMPTY, type Observable, Subject, type Subscription, take, tap } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type ApiError } from '@app/core/models/api';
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
/** There until the store has untied the device from its last customer. */
const removalKey = 'dispositivo-a-remover';

/** Connects the phone's push messages with the platform's notifications. */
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

  /** Tells each branch that comes the token received last. */
  private tokenSending?: Subscription;
  /** One after another: a removal that arrived late would end the next customer's messages. */
  private readonly ties = new Subject<Observable<unknown>>();

  constructor() {
    this.ties.pipe(concatMap((call) => unattended(call))).subscribe();
  }

  async initialize(): Promise<void> {
    if (this.storage.getItem(removalKey)) this.removerDispositivo();
    // First, because an iPhone tells its token only to those who listen already.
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

  /** The token comes as an event. */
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
      // An iPhone's own notice is enough.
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

  /** Ties this device to the customer who has logged in. */
  registrarDispositivo(): void {
    const cliente = this.clienteTokenService.getToken();
    this.storage.removeItem(removalKey);
    this.tie(cliente, (token, filialId) =>
      this.clienteWsService.registrarDispositivo(token, this.plataforma, filialId),
    );
  }

  /** What the network loses is repeated at the next start. */
  removerDispositivo(): void {
    if (!this.getNotificationToken()) return;
    this.storage.setItem(removalKey, 'sim');
    const answered = () => this.storage.removeItem(removalKey);
    this.tie('', (token, filialId) =>
      this.clienteWsService
        .removerDispositivo(token, filialId)
        .pipe(tap({ next: answered, error: (falha: ApiError) => isIncerta(falha) || answered() })),
    );
  }

  saveNotificationToken(token: string): void {
    this.storage.setItem(tokenKey, token);
  }

  getNotificationToken(): string | null {
    return this.storage.getItem(tokenKey);
  }

  /** Opens what the notification is about. */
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

  /** The call that marks it read, for the caller to run. */
  setNotificationRead(id: number | string): Observable<unknown> {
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

  /** Drops the call if, at its turn, somebody else is logged in than it was meant for. */
  private tie(cliente: string, call: (token: string, filialId: number) => Observable<unknown>): void {
    const token = this.getNotificationToken();
    if (!token) return;
    this.ties.next(
      this.filialFacade.filial$.pipe(
        take(1),
        concatMap(({ id }) => (this.clienteTokenService.getToken() === cliente ? call(token, id) : EMPTY)),
      ),
    );
  }

  private get plataforma(): Plataforma {
    return Capacitor.getPlatform() === Plataforma.IOS ? Plataforma.IOS : Plataforma.ANDROID;
  }

  private handleToken(token: string): void {
    if (token === this.getNotificationToken()) return;
    this.saveNotificationToken(token);
    this.tokenSending?.unsubscribe();
    this.tokenSending = this.filialFacade.filial$
      .pipe(concatMap(({ id }) => unattended(this.notificacaoWsService.saveToken(token, this.plataforma, id))))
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

  private markRead({ id }: DadosNotificacao): void {
    if (id) unattended(this.setNotificationRead(id)).subscribe();
  }
}

/** Nobody waits for the answer, and a failure has shown its own message. */
const unattended = <Answer>(call: Observable<Answer>): Observable<Answer> => call.pipe(catchError(() => EMPTY));
