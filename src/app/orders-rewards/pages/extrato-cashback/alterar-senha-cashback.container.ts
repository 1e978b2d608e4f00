import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AlterarSenhaCashbackComponent } from '@app/orders-rewards/pages/extrato-cashback/alterar-senha-cashback.component';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';

/**
 * The page on which the customer changes the password for the cashback provider's platform. After a success,
 * `CashbackEffects` closes the page.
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
    // Ignore a second press: the button may not look disabled yet.
    if (!this.loading()) this.cashbackFacade.alterarSenhaCashback(novaSenha);
  }
}
