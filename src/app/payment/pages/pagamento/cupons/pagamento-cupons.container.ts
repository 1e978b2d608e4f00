import { Component, inject } from '@angular/core';
import { PagamentoCuponsComponent } from '@app/payment/pages/pagamento/cupons/pagamento-cupons.component';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-pagamento-cupons-container',
  imports: [PagamentoCuponsComponent, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      <qor-screen-title isShowDesktop title="Cupons de Desconto" leftIcon="icon-arrow_back" leftIconColor="secondary" />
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

  ionViewWillEnter(): void {
    this.cupomFacade.getCuponsDisponiveis();
  }
}
