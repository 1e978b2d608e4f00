import { inject, Injectable } from '@angular/core';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { DialogService } from '@app/core/overlays/dialog.service';

/** After a login with a password, offers the next one by finger or face. */
@Injectable({ providedIn: 'root' })
export class BiometriaService {
  private readonly biometricsService = inject(BiometricsService);
  private readonly dialogService = inject(DialogService);

  async salvarBiometria({ usuario, password }: CredenciaisLogin): Promise<void> {
    const credentials = await this.biometricsService.getCredentials();
    if (credentials?.username === usuario) return;

    if (await this.biometricsService.isAvailable()) {
      this.dialogService
        .perguntar({
          title: 'Login com biometria',
          subTitle: 'Deseja habilitar o login com biometria para esta conta?',
          buttonConfirmText: 'Sim',
          buttonCancelText: 'Não',
        })
        .subscribe((habilitar) => {
          void (habilitar
            ? this.biometricsService.setCredentials(usuario, password)
            : this.biometricsService.deleteCredentials());
        });
    } else if (await this.biometricsService.isAvailableButNotSet()) {
      this.dialogService
        .perguntar({
          title: 'Login com biometria disponível',
          subTitle:
            'Nesse app temos login por biometria. Caso deseje utilizar, por favor cadastre sua biometria em seu aparelho.',
          buttonConfirmText: 'Ok',
        })
        .subscribe();
    }
  }
}
