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

  /** Asks the customer first. The highlighted button is "Não", so "Sim" answers `false`. */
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
        // The logout would drop changes of the cart that aren't sent yet: wait for them, up to 20 s.
        switchMap(() => this.tudoRespondido$.pipe(filter(Boolean), comPaciencia)),
      )
      .subscribe(() => {
        this.preferenciasService.clearPreferencias();
        this.clienteFacade.logout();
      });
  }
}
