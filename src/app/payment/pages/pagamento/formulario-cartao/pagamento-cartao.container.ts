/*
 * Connects the form for a new card to the shared purchase state; nothing is paid here. The `tipo`
 * in the route decides which kind of card the form takes. A confirmed card goes into the purchase
 * as its `portador`, and the router then returns to `/pagamento`. On the way out, an online card
 * method without valid card data is deselected, so the payment page doesn't get a method that it
 * can't charge.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { CARTOES } from '@app/core/models/tabelas/tipo-pagamento';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { PagamentoCartaoComponent } from '@app/payment/pages/pagamento/formulario-cartao/pagamento-cartao.component';
import { isCartaoOnline } from '@app/payment/totais/cartao-online';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** The page with the form for a new card, on a phone. The wide payment page contains that form itself. */
@Component({
  selector: 'qor-pagamento-cartao-container',
  imports: [ButtonsModule, PagamentoCartaoComponent, ScreenTitleModule],
  template: `
    <div class="qor-page-content">
      <qor-screen-title customActions isShowDesktop title="Novo Cartão">
        <qor-button-icon-rounded
          type="outline"
          aria-label="Voltar"
          (btnClick)="goBackService.goBack('/pagamento/forma-pagamento')"
        >
          <i class="icon-arrow_back" aria-hidden="true"></i>
        </qor-button-icon-rounded>
      </qor-screen-title>
      <qor-pagamento-cartao [tipo]="tipo" (confirmarClick)="confirmar($event)" />
    </div>
  `,
  styles: `
    qor-pagamento-cartao {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.25rem 0.938rem;
    }
  `,
})
export class PagamentoCartaoContainerComponent {
  private readonly router = inject(Router);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  protected readonly goBackService = inject(GoBackService);

  /**
   * The snapshot is read once, when the component is created, so the type of card stays the same
   * for as long as this instance lives.
   */
  private readonly url = inject(ActivatedRoute).snapshot.paramMap.get('tipo');
  protected readonly tipo = CARTOES.find(({ url }) => url === this.url)?.tipo ?? 'credito';
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  private readonly hasPortadorValido = toSignal(this.compraEmProcessoFacade.hasPortadorValido$);
  private readonly formas = toSignal(this.formaPagamentosFacade.formaPagamentos$);
  private readonly forma = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);

  ionViewWillEnter(): void {
    // After a reload of this page, the payment methods aren't in the state yet.
    if (!this.formas()?.length) this.formaPagamentosFacade.getFormaPagamentos();
  }

  /**
   * Runs on the way back and also during the navigation that `confirmar` starts. A method that
   * isn't an online card stays selected, whatever the card data.
   */
  ionViewWillLeave(): void {
    if (isCartaoOnline(this.forma()) && !this.hasPortadorValido()) {
      this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    }
  }

  /**
   * The card must be stored before the navigation: `ionViewWillLeave` runs during it and would
   * deselect the method if `hasPortadorValido$` still said that there is no valid card.
   */
  protected confirmar(portador: Portador): void {
    this.compraEmProcessoFacade.setPortador(portador);
    const forma = this.forma();
    // Without a selected method there is nothing to report, but the card is stored and the page
    // changes all the same.
    if (forma) this.analyticsFacade.addPagamentoInfo(forma.id, this.compra());
    void this.router.navigateByUrl('/pagamento');
  }
}
