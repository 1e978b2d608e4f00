import { Injectable } from '@angular/core';
import { type Observable } from 'rxjs';
import { type DadosNotificacao } from '@app/core/models/notificacao';

/** Connects the phone's push messages with the platform's notifications. */
@Injectable({ providedIn: 'root' })
export class PushNotificationService {
  initialize(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  requestPermission(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  register(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  registerListener(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  pushNotificationReceived(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  pushNotificationActionPerformed(): Promise<void> {
    throw new Error('Push messages are not built yet');
  }

  /** Ties this device to the customer who has logged in. */
  registrarDispositivo(): void {
    throw new Error('Push messages are not built yet');
  }

  removerDispositivo(): void {
    throw new Error('Push messages are not built yet');
  }

  saveNotificationToken(_token: string): void {
    throw new Error('Push messages are not built yet');
  }

  getNotificationToken(): string | null {
    throw new Error('Push messages are not built yet');
  }

  /** Opens what the notification is about. */
  performAction(_dados: DadosNotificacao | null | undefined): void {
    throw new Error('Push messages are not built yet');
  }

  /** The call that marks it read, for the caller to run. */
  setNotificationRead(_id: number | string): Observable<unknown> {
    throw new Error('Push messages are not built yet');
  }

  generateNotificationData(_data: Record<string, string>): DadosNotificacao {
    throw new Error('Push messages are not built yet');
  }

  showDialogNotificacaoExpirada(_model: string): void {
    throw new Error('Push messages are not built yet');
  }
}
