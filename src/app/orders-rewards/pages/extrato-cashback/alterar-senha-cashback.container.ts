import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AlterarSenhaCashbackComponent } from '@app/orders-rewards/pages/extrato-cashback/alterar-senha-cashback.component';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';

/**
 * Changes the customer's password for the platform of the cashback provider. `CashbackEffects` leaves the page after a
 * success.
 */
@Component({
  selector: 'qor-alterar-senha-cashback-container',
  imports: [AlterarSenhaCashbackComponent],
  template: `
    <qor-alterar-senha-cashback
      class="qor-page-content"
      [loading]="loading()"
      (confirmAlterarSenha)="alterarSenha($event.password_new)"
    />
  `,
})
export class AlterarSenhaCashbackContainerComponent {
  private readonly cashbackFacade = inject(CashbackFacade);

  protected readonly loading = toSignal(this.cashbackFacade.loading$, { initialValue: false });

  protected alterarSenha(novaSenha: string): void {
    // A second press may come before the button is drawn disabled.
    if (!this.loading()) this.cashbackFacade.alterarSenhaCashback(novaSenha);
  }
}
