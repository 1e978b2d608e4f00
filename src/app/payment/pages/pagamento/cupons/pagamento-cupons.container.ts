/*
 * Wraps the coupon list in a page of its own, with a title and a back button that passes
 * '/pagamento' to `GoBackService`. It requests the coupons, and the inner component shows them
 * from the state that both share through `CupomFacade`.
 */
import { Component, inject } from '@angular/core';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { PagamentoCuponsComponent } from '@app/payment/pages/pagamento/cupons/pagamento-cupons.component';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-pagamento-cupons-container',
  imports: [ButtonsModule, PagamentoCuponsComponent, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      <qor-screen-title customActions isShowDesktop title="Cupons de Desconto">
        <qor-button-icon-rounded type="outline" aria-label="Voltar" (btnClick)="goBackService.goBack('/pagamento')">
          <i class="icon-arrow_back" aria-hidden="true"></i>
        </qor-button-icon-rounded>
      </qor-screen-title>
      <qor-pagamento-cupons />
    </div>
  `,
  styles: `
    qor-pagamento-cupons {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.25rem 0.938rem;
    }
  `,
})
export class PagamentoCuponsContainerComponent {
  private readonly cupomFacade = inject(CupomFacade);
  protected readonly goBackService = inject(GoBackService);

  /**
   * Ionic calls this on each entry, also when it shows a page that it kept in memory. A request in
   * the constructor would run only once for such a page.
   */
  ionViewWillEnter(): void {
    this.cupomFacade.getCuponsDisponiveis();
  }
}
