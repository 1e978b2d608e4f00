import { Component, computed, DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { catchError, EMPTY, filter, interval, Subject, take, takeUntil } from 'rxjs';
import { injectPerguntasDaCompra } from '@app/checkout/modal-perguntas/perguntas-da-compra';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { isDeslizando } from '@app/core/device/deslizando';
import { BackButtonService } from '@app/core/native/back-button.service';
import { CompraAbertaService } from '@app/orders-rewards/compra-shared/compra-aberta.service';
import { CompraComponent } from '@app/orders-rewards/compra-shared/compra.component';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** Whoever leaves sooner may have pressed for the page before. */
const ATE_CONTAR_COMO_VISTA = 1000;
/** Whoever was led here again knows what it says. */
const NA_SEGUNDA_VEZ = 100;

/** The purchase that was just paid. */
@Component({
  selector: 'qor-compra-resumo-final-container',
  imports: [CompraComponent],
  template: `
    <qor-compra
      class="qor-page-content"
      resumoFinal
      [compra]="compra()"
      [naoCarregou]="naoCarregou() ?? false"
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
  private readonly backButtonService = inject(BackButtonService);
  private readonly compraAbertaService = inject(CompraAbertaService);
  private readonly compraFacade = inject(CompraFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly perguntasFacade = inject(PerguntasFacade);

  private readonly saindo$ = new Subject<void>();
  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('compra'));
  private readonly selecionada = toSignal(this.compraFacade.compra$);
  protected readonly compra = computed(() => {
    const compra = this.selecionada();
    return compra?.id === this.compraId ? compra : null;
  });
  protected readonly naoCarregou = toSignal(this.compraFacade.naoCarregouCompra$);
  protected readonly perguntas = injectPerguntasDaCompra();
  protected readonly temRespostas = computed(() =>
    this.perguntas().some(({ cliente_pergunta_resposta }) => cliente_pergunta_resposta?.resposta),
  );

  constructor() {
    // Whoever uses the page has seen it; some of its cards keep their presses to themselves.
    const pagina = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    pagina.addEventListener('click', () => this.notarVista(), { capture: true });

    // What is held may be from before the payment.
    this.compraFacade.compraLida$
      .pipe(
        filter(({ id }) => id === this.compraId),
        take(1),
        takeUntilDestroyed(),
      )
      .subscribe((compra) => this.analyticsFacade.pagamento(compra));
  }

  ionViewWillEnter(): void {
    this.ler();
    // Behind this page lies the payment, which nobody can go back to.
    this.backButtonService.addRouteHandler(`/compra-finalizada/${this.compraId}`, () => {
      // Whoever presses while it slides in hasn't seen that the purchase is made.
      if (!isDeslizando()) this.handleNovaCompra();
    });
  }

  ionViewDidEnter(): void {
    const isSegundaVez = this.conferirCompraService.compraMostrada === this.compraId;
    this.conferirCompraService.compraMostrada = this.compraId;
    interval(isSegundaVez ? NA_SEGUNDA_VEZ : ATE_CONTAR_COMO_VISTA)
      .pipe(
        filter(() => !document.hidden),
        take(1),
        takeUntil(this.saindo$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => this.notarVista());
  }

  ionViewWillLeave(): void {
    this.saindo$.next();
  }

  /** Until then whoever leaves is led here again. */
  private notarVista(): void {
    this.conferirCompraService.compraVista(this.compraId);
  }

  protected ler(): void {
    this.compraAbertaService.abrir(this.compraId);
    this.compraFacade.getPerguntasCompraComResposta(this.compraId);
    // Whoever has begun at the payment was asked nothing yet.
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
