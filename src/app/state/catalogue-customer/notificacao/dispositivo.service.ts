import { inject, Injectable, Injector } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { type PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';

/** Registers this device for push messages. The code for push messages is loaded only in the phone apps. */
@Injectable({ providedIn: 'root' })
export class DispositivoService {
  private readonly injector = inject(Injector);

  conectar(): void {
    this.pedir((service) => service.initialize());
  }

  /** Lets this device receive the push messages of the customer who has logged in. */
  registrar(): void {
    this.pedir((service) => service.registrarDispositivo());
  }

  remover(): void {
    this.pedir((service) => service.removerDispositivo());
  }

  private pedir(what: (service: PushNotificationService) => unknown): void {
    if (!Capacitor.isNativePlatform()) return;
    import('@app/state/catalogue-customer/notificacao/push-notification.service')
      .then((code) => what(this.injector.get(code.PushNotificationService)))
      .catch(console.error);
  }
}
