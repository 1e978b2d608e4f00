import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CuponsComponent } from '@app/orders-rewards/pages/cupons/cupons.component';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';

/** All credits of the customer, also those that are used or over. */
@Component({
  selector: 'qor-cupons-container',
  imports: [CuponsComponent],
  template: `<qor-cupons class="qor-page-content" [cupons]="cupons()" />`,
})
export class CuponsContainerComponent {
  private readonly cupomFacade = inject(CupomFacade);

  protected readonly cupons = toSignal(this.cupomFacade.meusCupons$, { initialValue: [] });

  ionViewWillEnter(): void {
    this.cupomFacade.getCupons();
  }
}
