import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor, CapacitorHttp } from '@capacitor/core';
import { AppUpdate, AppUpdateAvailability } from '@capawesome/capacitor-app-update';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { Plataforma } from '@app/core/models/tabelas/plataforma';

@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  /**
   * Returns true if this build is too old and the app store has a newer build. Fails if the device can't find that out.
   */
  async possuiVersaoObrigatoriaDisponivel(versaoMinima: number): Promise<boolean> {
    const { updateAvailability } = await AppUpdate.getAppUpdateInfo({ country: 'BR' });
    const { build } = await App.getInfo();
    return updateAvailability === AppUpdateAvailability.UPDATE_AVAILABLE && parseInt(build, 10) < versaoMinima;
  }

  getVersaoMinimaPlataforma(aplicativo: Aplicativo): number | null {
    switch (Capacitor.getPlatform()) {
      case Plataforma.ANDROID:
        return aplicativo.versao_min_android ?? null;
      case Plataforma.IOS:
        return aplicativo.versao_min_ios ?? null;
      default:
        return null;
    }
  }

  /** Opens the app's page in the app store. Does nothing in a browser. */
  async abrirLoja(): Promise<void> {
    switch (Capacitor.getPlatform()) {
      case Plataforma.ANDROID:
        return AppUpdate.openAppStore();
      case Plataforma.IOS:
        return AppUpdate.openAppStore({ appId: await this.getAppleId() });
    }
  }

  /**
   * Returns the number of the app in the iPhone's app store. Without this number, the app's page in the app store can't
   * be opened.
   */
  private async getAppleId(): Promise<string> {
    const { id: bundleId } = await App.getInfo();
    const { data } = await CapacitorHttp.get({
      url: 'https://itunes.apple.com/lookup',
      params: { bundleId, country: 'BR' },
      responseType: 'json',
    });
    return String(data.results[0].trackId);
  }
}
