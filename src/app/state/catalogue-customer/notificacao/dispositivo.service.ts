import { inject, Injectable, Injector } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { type PushNotificationService } from '@app/state/catalogue-customer/notificacao/push-notification.service';

/** This device and its push messages. Only phones have them: nobody else fetches their code. */
@Injectable({ providedIn: 'root' })
export class DispositivoService {
  private readonly injector = inject(Injector);

  /** Also at the start: what the network has lost is repeated then. */
  conectar(): void {
    this.pedir((service) => service.initialize());
  }

  /** Ties it to the customer who has logged in. */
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
