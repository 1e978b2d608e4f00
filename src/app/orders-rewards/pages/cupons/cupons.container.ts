/*
 * Connects the coupon list to the store: signals carry the coupons and load flags down, and a
 * retry comes back as a new request.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CuponsComponent } from '@app/orders-rewards/pages/cupons/cupons.component';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';

/** The customer's credit coupons, including used and expired coupons. */
@Component({
  selector: 'qor-cupons-container',
  imports: [CuponsComponent],
  template: `
    <qor-cupons
      class="qor-page-content"
      [cupons]="cupons()"
      [lidos]="lidos()"
      [naoLidos]="naoLidos()"
      (tentarDeNovo)="ler()"
    />
  `,
})
export class CuponsContainerComponent {
  private readonly cupomFacade = inject(CupomFacade);

  protected readonly cupons = toSignal(this.cupomFacade.meusCupons$, { initialValue: [] });

  protected readonly lidos = toSignal(this.cupomFacade.loaded$, { initialValue: false });
  protected readonly naoLidos = toSignal(this.cupomFacade.hasError$, { initialValue: false });

  /**
   * Ionic calls this before each display of the page, even if the component was kept alive, so a
   * return to the page requests the coupons again.
   */
  ionViewWillEnter(): void {
    this.ler();
  }

  protected ler(): void {
    this.cupomFacade.getCupons();
  }
}
