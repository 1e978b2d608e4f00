import { Injectable } from '@angular/core';
import { type PluginListenerHandle } from '@capacitor/core';
import { type ConnectionStatus, type ConnectionStatusChangeListener, Network } from '@capacitor/network';

@Injectable({ providedIn: 'root' })
export class NetworkService {
  status(): Promise<ConnectionStatus> {
    return Network.getStatus();
  }

  async isNotConnection(): Promise<boolean> {
    const { connected, connectionType } = await this.status();
    return !connected || connectionType === 'none';
  }

  addListener(event: 'networkStatusChange', listener: ConnectionStatusChangeListener): Promise<PluginListenerHandle> {
    return Network.addListener(event, listener);
  }

  /** Removes all listeners for changes of the network, even those that other code has added. */
  removeAllListeners(): Promise<void> {
    return Network.removeAllListeners();
  }
}
