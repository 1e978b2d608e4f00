import { inject, Injectable } from '@angular/core';
import { defer, exhaustMap, filter, type Observable, switchMap, take, timer } from 'rxjs';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';

/** After a login with a password, offers to log in by fingerprint or face the next time. */
@Injectable({ providedIn: 'root' })
export class BiometriaService {
  private readonly biometricsService = inject(BiometricsService);
  private readonly dialogService = inject(DialogService);

  /**
   * Stores the user name and password for the next login, if the customer agrees. The caller must unsubscribe at a
   * logout: the question may open late, and must not be put to the next customer.
   */
  salvarBiometria(login: CredenciaisLogin): Observable<unknown> {
    return defer(() => this.biometricsService.getCredentials()).pipe(
      switchMap((guardadas) =>
        guardadas?.username === login.usuario
          ? // Stores the password again, because the customer may have changed it.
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

  /**
   * Opens a dialog with the question as soon as no other dialog is open. Opens it again if another dialog has replaced
   * it.
   */
  private perguntar(pergunta: DialogOptions): Observable<boolean> {
    return timer(0, 500).pipe(
      filter(() => !this.dialogService.isOpened()),
      exhaustMap(() => this.dialogService.perguntar({ ...pergunta, answerOnClose: null })),
      take(1),
      filter((resposta) => resposta !== null),
    );
  }
}
