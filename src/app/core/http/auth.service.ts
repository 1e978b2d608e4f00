/*
 * Puts a question between the wish to log out and the logout itself, which `ClienteFacade` carries
 * out.
 */
import { inject, Injectable } from '@angular/core';
import { filter } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly dialogService = inject(DialogService);

  /** Asks first. To stay is the button that stands out, so "Sim" is the cancelling one. */
  logout(): void {
    // The answer is true for "Não", the confirming button, and the filter stops it there. Swap the
    // labels without the filter, and whoever chose to stay is logged out.
    this.dialogService
      .perguntar({
        title: 'Deseja mesmo sair?',
        subTitle:
          'Ao sair, você será deslogado do nosso aplicativo e terá que refazer o processo de login. Deseja mesmo sair?',
        buttonConfirmText: 'Não',
        buttonCancelText: 'Sim',
      })
      .pipe(filter((ficar) => !ficar))
      .subscribe(() => this.clienteFacade.logout());
  }
}
