import { inject, Injectable } from '@angular/core';
import { defer, filter, first, type Observable, switchMap, timer } from 'rxjs';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { DialogService } from '@app/core/overlays/dialog.service';

/** After a login with a password, offers the next one by finger or face. */
@Injectable({ providedIn: 'root' })
export class BiometriaService {
  private readonly biometricsService = inject(BiometricsService);
  private readonly dialogService = inject(DialogService);

  /** A stream, so that it ends with the login: the device may answer late, and then to somebody else. */
  salvarBiometria(login: CredenciaisLogin): Observable<unknown> {
    return defer(() => this.biometricsService.getCredentials()).pipe(
      switchMap((guardadas) =>
        guardadas?.username === login.usuario
          ? // The password may have been changed since.
            this.biometricsService.setCredentials(login.usuario, login.password)
          : this.propor(login),
      ),
    );
  }

  private propor(login: CredenciaisLogin): Observable<unknown> {
    return defer(() => this.biometricsService.isAvailable()).pipe(
      switchMap((isAvailable) => (isAvailable ? this.oferecer(login) : this.lembrar())),
    );
  }

  private oferecer({ usuario, password }: CredenciaisLogin): Observable<unknown> {
    return this.perguntar({
      title: 'Login com biometria',
      subTitle: 'Deseja habilitar o login com biometria para esta conta?',
      buttonConfirmText: 'Sim',
      buttonCancelText: 'Não',
    }).pipe(
      switchMap((habilitar) =>
        habilitar
          ? this.biometricsService.setCredentials(usuario, password)
          : this.biometricsService.deleteCredentials(),
      ),
    );
  }

  private lembrar(): Observable<unknown> {
    return defer(() => this.biometricsService.isAvailableButNotSet()).pipe(
      filter(Boolean),
      switchMap(() =>
        this.perguntar({
          title: 'Login com biometria disponível',
          subTitle:
            'Nesse app temos login por biometria. Caso deseje utilizar, por favor cadastre sua biometria em seu aparelho.',
          buttonConfirmText: 'Ok',
        }),
      ),
    );
  }

  /** The device may answer late: what the customer is being asked by then comes first. */
  private perguntar(pergunta: Parameters<DialogService['perguntar']>[0]): Observable<boolean> {
    return timer(0, 500).pipe(
      first(() => !this.dialogService.isOpened()),
      switchMap(() => this.dialogService.perguntar(pergunta)),
    );
  }
}
