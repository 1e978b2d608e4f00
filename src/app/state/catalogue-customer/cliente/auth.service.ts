import { inject, Injectable } from '@angular/core';
import { filter, switchMap } from 'rxjs';
import { comPaciencia } from '@app/core/api/com-paciencia';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly dialogService = inject(DialogService);
  private readonly tudoRespondido$ = inject(CarrinhoItensFacade).tudoRespondido$;
  private readonly preferenciasService = inject(PreferenciasService);

  /**
   * Asks the customer for confirmation, and logs the customer out. The dialog's main button is "Não", so `perguntar`
   * emits false for "Sim".
   */
  logout(): void {
    this.dialogService
      .perguntar({
        title: 'Deseja mesmo sair?',
        subTitle:
          'Ao sair, você será deslogado do nosso aplicativo e terá que refazer o processo de login. Deseja mesmo sair?',
        buttonConfirmText: 'Não',
        buttonCancelText: 'Sim',
      })
      .pipe(
        filter((ficar) => !ficar),
        // Wait up to 20 s until the store has answered all changes of the cart, because the logout would drop unsent
        // changes.
        switchMap(() => this.tudoRespondido$.pipe(filter(Boolean), comPaciencia)),
      )
      .subscribe(() => {
        this.preferenciasService.clearPreferencias();
        this.clienteFacade.logout();
      });
  }
}
