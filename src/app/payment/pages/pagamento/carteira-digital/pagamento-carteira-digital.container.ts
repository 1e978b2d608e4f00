import { Component, computed, DOCUMENT, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { catchError, filter, interval, of, Subscription } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { injectInFront, whileInFront } from '@app/core/navigation/in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { PagamentoCarteiraDigitalComponent } from '@app/payment/pages/pagamento/carteira-digital/pagamento-carteira-digital.component';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import {
  pagamentoDaCarteira,
  segundosRestantes,
  TEMPO_LIMITE,
} from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { PagarCompraFacade } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.facade';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';

const ENTRE_CONSULTAS = 2000;

/** Matches links that could run code inside the app, or read the app's files. */
const PERIGOSO = /^(javascript|data|vbscript|blob|file):/i;

/** Asks the store every 2 s whether the customer has paid. */
@Component({
  selector: 'qor-pagamento-carteira-digital-container',
  imports: [PagamentoCarteiraDigitalComponent, SalvandoDirective],
  template: `
    <qor-pagamento-carteira-digital
      class="qor-page-content"
      [compraEmProcesso]="compra()"
      [valorAlteracoes]="valorAlteracoes()"
      [pagamento]="isConferindo() ? null : pagamento()"
      [tempoLimitePagamento]="TEMPO_LIMITE"
      [tempoRestante]="tempoRestante()"
      [tempoEsgotado]="tempoEsgotado()"
      [loading]="loading()"
      [qorSalvando]="encerrando()"
      (clickedCancelarPagamento)="cancelar()"
      (clickedTentarNovamente)="irParaPagamento()"
      (clickedDeeplink)="handleDeeplink($event)"
      (goBack)="handleGoBack()"
    />
  `,
})
export class PagamentoCarteiraDigitalContainerComponent {
  private readonly router = inject(Router);
  private readonly window = inject(DOCUMENT).defaultView;
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly dialogService = inject(DialogService);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly pagarCompraFacade = inject(PagarCompraFacade);
  private readonly relogio = inject(RelogioDaLojaService);

  protected readonly TEMPO_LIMITE = TEMPO_LIMITE;
  protected readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  protected readonly loading = toSignal(this.compraEmProcessoFacade.loading$, { initialValue: false });
  protected readonly encerrando = toSignal(this.compraEmProcessoFacade.encerrando$, { initialValue: false });
  protected readonly valorAlteracoes = toSignal(inject(PagamentoService).valorAlteracoes$, { initialValue: 0 });
  protected readonly pagamento = computed(() => pagamentoDaCarteira(this.compra()));
  private readonly agora = signal(this.relogio.agora());
  protected readonly tempoRestante = computed(() => segundosRestantes(this.pagamento(), this.agora()));
  protected readonly tempoEsgotado = computed(() => this.pagamento() !== undefined && this.tempoRestante() <= 0);
  /** The id of an expired code, once the store has been asked whether the customer has paid in time. */
  private readonly conferido = signal<number | undefined>(undefined);
  protected readonly isConferindo = computed(() => this.tempoEsgotado() && this.conferido() !== this.pagamento()?.id);

  constructor() {
    interval(1000)
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => this.agora.set(this.relogio.agora()));
    const isInFront = injectInFront();
    effect((onCleanup) => {
      if (!this.tempoEsgotado() || !isInFront()) return;
      const aviso = untracked(() => this.avisarQueEsgotou());
      onCleanup(() => aviso.unsubscribe());
    });
    interval(ENTRE_CONSULTAS)
      .pipe(
        // Ask less often once the code has expired. Don't stop: the customer may have paid just before.
        filter((vez) => !this.tempoEsgotado() || vez % 10 === 0),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        const [compra, id] = [this.compra(), this.pagamento()?.id];
        if (compra && id) this.pagarCompraFacade.verificarPagamentoDigital(compra.filial_id, compra.id, id);
        // If the state doesn't have the wallet's code yet, for example after a failed request, read the purchase again.
        else if (!this.loading()) this.compraEmProcessoFacade.getCompraEmProcesso(true);
      });
    // Read the purchase when the customer leaves this page. If the customer has just paid, the next page must not ask
    // for a payment.
    this.router.events
      .pipe(
        whileInFront(),
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.compraEmProcessoFacade.getCompraEmProcesso());
  }

  ionViewWillEnter(): void {
    this.agora.set(this.relogio.agora());
    this.compraEmProcessoFacade.getCompraEmProcesso();
  }

  /** Tells that the time is up, unless the customer has paid in time, for example while the app was in the background. */
  private avisarQueEsgotou(): Subscription {
    const [compra, id] = [this.compra(), this.pagamento()?.id];
    if (!compra || !id) return Subscription.EMPTY;
    return this.conferirCompraService
      .isCodigoPago(compra.filial_id, compra.id, id)
      .pipe(
        insistir(),
        this.loadingFacade.ateConferirPagamento(),
        catchError(() => of(false)),
      )
      .subscribe((isPago) => {
        // If the purchase is paid, `PaginaDoPagamentoEffects` opens "Compra Finalizada" as soon as the purchase is read.
        if (isPago) return this.compraEmProcessoFacade.getCompraEmProcesso();
        this.conferido.set(id);
        this.dialogService
          .perguntar({
            title: 'Você excedeu o tempo limite para finalizar a compra',
            subTitle: 'Por favor, selecione novamente o tipo de entrega e a forma de pagamento',
            buttonConfirmText: 'Ok',
          })
          .subscribe(() => this.irParaPagamento());
      });
  }

  protected cancelar(): void {
    this.dialogService
      .perguntar({
        title: 'Cancelar pagamento',
        subTitle: 'Cancelar pagamento e retornar ao passo anterior?',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Agora não',
      })
      .pipe(filter(Boolean))
      .subscribe(() => {
        const [compra, id] = [this.compra(), this.pagamento()?.id];
        if (!compra || !id) return;
        this.pagarCompraFacade.cancelarPagamentoDigital(compra.filial_id, compra.id, id);
      });
  }

  protected handleGoBack(): void {
    if (this.tempoEsgotado() || !this.pagamento()) this.irParaPagamento();
    else this.cancelar();
  }

  protected irParaPagamento(): void {
    void this.router.navigateByUrl('/pagamento');
  }

  protected handleDeeplink(link: string): void {
    // Browsers ignore tabs and line breaks in a link's scheme: remove them before the scheme is checked.
    const semEspacos = link.replace(/[\s\p{Cc}]/gu, '');
    if (!PERIGOSO.test(semEspacos)) this.window?.open(link, '_system', 'noopener');
  }
}
