import { inject, Injectable } from '@angular/core';
import { BiometryType, type Credentials, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { EnvironmentService } from '@app/core/environment/environment.service';
import { IsApp } from '@app/core/environment/tokens';

/** Login by finger or face. The device stores one login for each supermarket. No method here ever fails. */
@Injectable({ providedIn: 'root' })
export class BiometricsService {
  private readonly environmentService = inject(EnvironmentService);
  private readonly isApp = inject(IsApp);

  async isAvailable(): Promise<boolean> {
    return (await this.getState())?.isAvailable ?? false;
  }

  /** True if the device has a reader, but no finger or face is registered. */
  async isAvailableButNotSet(): Promise<boolean> {
    const state = await this.getState();
    // Some devices without a reader report their screen lock instead.
    const withoutReader = [BiometryType.NONE, BiometryType.DEVICE_CREDENTIAL];
    return state !== null && !state.isAvailable && !withoutReader.includes(state.biometryType);
  }

  /** Returns the stored login after the customer has shown finger or face; else null. */
  async login(): Promise<Credentials | null> {
    return (await this.isAvailable()) ? this.verifyIdentify() : null;
  }

  async verifyIdentify(): Promise<Credentials | null> {
    const credentials = await this.getCredentials();
    return credentials && (await this.isOwner()) ? credentials : null;
  }

  async getCredentials(): Promise<Credentials | null> {
    if (!(await this.isAvailable())) return null;
    return NativeBiometric.getCredentials({ server: this.server }).catch(() => null);
  }

  async setCredentials(username: string, password: string): Promise<boolean> {
    if (!(await this.isAvailable())) return false;
    return succeeds(NativeBiometric.setCredentials({ username, password, server: this.server }));
  }

  async deleteCredentials(): Promise<boolean> {
    if (!(await this.isAvailable())) return false;
    return succeeds(NativeBiometric.deleteCredentials({ server: this.server }));
  }

  private get server(): string {
    return this.environmentService.getDomain();
  }

  private async getState() {
    return this.isApp ? NativeBiometric.isAvailable().catch(() => null) : null;
  }

  private async isOwner(): Promise<boolean> {
    for (;;) {
      try {
        await NativeBiometric.verifyIdentity({
          reason: 'Para login facilitado',
          title: 'Login com biometria',
          subtitle: 'Confirme a biometria para entrar',
          negativeButtonText: 'Cancelar',
        });
        return true;
      } catch (error) {
        // Code "10": not recognised. The customer may try again until they cancel.
        if ((error as { code?: string }).code !== '10') return false;
      }
    }
  }
}

const succeeds = (answer: Promise<void>): Promise<boolean> =>
  answer.then(
    () => true,
    () => false,
  );
