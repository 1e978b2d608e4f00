import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor, CapacitorHttp } from '@capacitor/core';
import { AppUpdate, AppUpdateAvailability } from '@capawesome/capacitor-app-update';
import { type Aplicativo } from '@app/core/models/aplicativo';
import { Plataforma } from '@app/core/models/tabelas/plataforma';

/** The app's own entry in the device's app store. */
@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  /** Whether this build is too old and its successor waits in the store. Fails when the device can't tell. */
  async possuiVersaoObrigatoriaDisponivel(versaoMinima: number): Promise<boolean> {
    const { updateAvailability } = await AppUpdate.getAppUpdateInfo({ country: 'BR' });
    const { build } = await App.getInfo();
    return updateAvailability === AppUpdateAvailability.UPDATE_AVAILABLE && parseInt(build, 10) < versaoMinima;
  }

  /** Null where no build is too old. */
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

  /** Does nothing in a browser, which has no app store. */
  async abrirLoja(): Promise<void> {
    switch (Capacitor.getPlatform()) {
      case Plataforma.ANDROID:
        return AppUpdate.openAppStore();
      case Plataforma.IOS:
        return AppUpdate.openAppStore({ appId: await this.getAppleId() });
    }
  }

  /** Apple's store opens an app only by its number there. */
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
