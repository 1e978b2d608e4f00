import { inject, Injectable } from '@angular/core';
import { BiometryType, type Credentials, NativeBiometric } from '@capgo/capacitor-native-biometric';
import { EnvironmentService } from '@app/core/environment/environment.service';
import { IsApp } from '@app/core/environment/tokens';

/**
 * Logs the customer in by finger or face. The device stores one login for each supermarket. The methods never fail:
 * they return null or false instead.
 */
@Injectable({ providedIn: 'root' })
export class BiometricsService {
  private readonly environmentService = inject(EnvironmentService);
  private readonly isApp = inject(IsApp);

  async isAvailable(): Promise<boolean> {
    return (await this.getState())?.isAvailable ?? false;
  }

  /** True if the device can recognise fingers or faces, but the customer has registered none. */
  async isAvailableButNotSet(): Promise<boolean> {
    const state = await this.getState();
    // These types mean that the device can't recognise fingers or faces. `DEVICE_CREDENTIAL` is only a screen lock,
    // such as a PIN.
    const withoutReader = [BiometryType.NONE, BiometryType.DEVICE_CREDENTIAL];
    return state !== null && !state.isAvailable && !withoutReader.includes(state.biometryType);
  }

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
          // By default, Android gives up after one misread finger. After five, it locks the reader for a while.
          maxAttempts: 5,
        });
        return true;
      } catch (error) {
        // Code "10" comes from an iPhone that didn't recognise the finger or face. The customer may then try again.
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
