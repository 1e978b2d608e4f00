import { inject, Injectable } from '@angular/core';
import { type PluginListenerHandle } from '@capacitor/core';
import { type ConnectionStatus, type ConnectionStatusChangeListener, Network } from '@capacitor/network';
import { ENVIRONMENT } from '@app/core/environment/environment';

@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly environment = inject(ENVIRONMENT);

  status(): Promise<ConnectionStatus> {
    return Network.getStatus();
  }

  /**
   * True if the device says that it is offline, and the platform can't be reached either. The device alone may be wrong,
   * for example behind a VPN or a DNS filter.
   */
  async isNotConnection(): Promise<boolean> {
    const { connected, connectionType } = await this.status();
    return (!connected || connectionType === 'none') && !(await this.isPlatformReachable());
  }

  addListener(event: 'networkStatusChange', listener: ConnectionStatusChangeListener): Promise<PluginListenerHandle> {
    return Network.addListener(event, listener);
  }

  /** Removes all listeners for changes of the network, even those that other code has added. */
  removeAllListeners(): Promise<void> {
    return Network.removeAllListeners();
  }

  private isPlatformReachable(): Promise<boolean> {
    const { apiServicesUrl, idAplicativo } = this.environment;
    return fetch(`${apiServicesUrl}/aplicativos/${idAplicativo}`, {
      method: 'HEAD',
      mode: 'no-cors', // any answer will do, even the error page of a gateway
      cache: 'no-store',
      signal: AbortSignal.timeout?.(8000) ?? null,
    }).then(
      () => true,
      () => false,
    );
  }
}
