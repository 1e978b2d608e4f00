import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { catchError, EMPTY, filter, take } from 'rxjs';
import { injectPerguntasDaCompra } from '@app/checkout/modal-perguntas/perguntas-da-compra';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { BackButtonService } from '@app/core/native/back-button.service';
import { isDeslizando } from '@app/core/navigation/deslizando';
import { CompraAbertaService } from '@app/orders-rewards/compra-shared/compra-aberta.service';
import { CompraComponent } from '@app/orders-rewards/compra-shared/compra.component';
import { CopiaDaCompraService } from '@app/state/cart-checkout/compra-em-processo/desistir/copia-da-compra.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** The page "Compra Finalizada", which shows the purchase that was just paid. */
@Component({
  selector: 'qor-compra-resumo-final-container',
  imports: [CompraComponent],
  template: `
    <qor-compra
      class="qor-page-content"
      resumoFinal
      [compra]="compra()"
      [naoLida]="naoLida() ?? false"
      [perguntas]="perguntas()"
      [temRespostas]="temRespostas()"
      (tentarDeNovo)="ler()"
      (verProdutos)="handleVerProdutos()"
      (novaCompra)="handleNovaCompra()"
      (responderPerguntas)="handleClickPerguntas()"
    />
  `,
})
export class CompraResumoFinalContainerComponent {
  private readonly router = inject(Router);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly compraAbertaService = inject(CompraAbertaService);
  private readonly compraFacade = inject(CompraFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly copiaDaCompraService = inject(CopiaDaCompraService);
  private readonly perguntasFacade = inject(PerguntasFacade);

  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('compra'));
  private readonly selecionada = toSignal(this.compraFacade.compra$);
  protected readonly compra = computed(() => {
    const compra = this.selecionada();
    return compra?.id === this.compraId ? compra : null;
  });
  protected readonly naoLida = toSignal(this.compraFacade.compraNaoLida$);
  protected readonly perguntas = injectPerguntasDaCompra();
  protected readonly temRespostas = computed(() =>
    this.perguntas().some(({ cliente_pergunta_resposta }) => cliente_pergunta_resposta?.resposta),
  );

  constructor() {
    // The state may still have the purchase as it was before the payment: wait until the purchase is read again.
    this.compraFacade.compraLida$
      .pipe(
        filter(({ id }) => id === this.compraId),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe((compra) => this.analyticsFacade.pagamento(compra));
    // The phone's back button must not lead to the payment page, where nothing is left to pay.
    inject(BackButtonService).addRouteHandler(`/compra-finalizada/${this.compraId}`, () => {
      // Ignore a press while this page slides in: the customer meant to leave the previous page.
      if (!isDeslizando()) this.handleNovaCompra();
    });
  }

  ionViewWillEnter(): void {
    this.ler();
  }

  /** Marks the purchase as seen. Until then, `FimDaCompraEffects` opens this page again if the customer leaves it. */
  ionViewDidEnter(): void {
    this.conferirCompraService.marcarComoVista(this.compraId);
    // A failed attempt to give the purchase up may have copied its products into the cart: remove these products.
    this.copiaDaCompraService.retirar(this.compraId).subscribe();
  }

  protected ler(): void {
    this.compraAbertaService.abrir(this.compraId);
    this.compraFacade.getPerguntasCompraComResposta(this.compraId);
    // Load the store's questions if the state doesn't have them yet, for example after a reload of the payment page.
    this.perguntasFacade.perguntasConhecidas$.pipe(catchError(() => EMPTY)).subscribe();
  }

  protected handleVerProdutos(): void {
    void this.router.navigateByUrl(`/minha-conta/detalhes-compra/${this.compraId}/itens`);
  }

  protected handleNovaCompra(): void {
    void this.router.navigateByUrl('/loja');
  }

  protected handleClickPerguntas(): void {
    const queryParams = { idCompra: this.compraId };
    void this.router.navigate(['/resumo-compra/perguntas/resumo'], { queryParams });
  }
}
