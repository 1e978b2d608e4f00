import { Component, computed, DOCUMENT, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { filter, interval } from 'rxjs';
import { whileInFront } from '@app/core/device/while-in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { PagamentoCarteiraDigitalComponent } from '@app/payment/pages/pagamento/carteira-digital/pagamento-carteira-digital.component';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import {
  pagamentoDaCarteira,
  segundosRestantes,
  TEMPO_LIMITE,
} from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';

const INTERVALO = 2000;

/** What could run inside the app, or read its files. */
const PERIGOSO = /^(javascript|data|vbscript|blob|file):/i;

/** Asks again and again whether the wallet's money has arrived. */
@Component({
  selector: 'qor-pagamento-carteira-digital-container',
  imports: [PagamentoCarteiraDigitalComponent],
  host: { '(document:visibilitychange)': 'acertarRelogio()' },
  template: `
    <!-- Each payment has a countdown of its own. -->
    @for (pagamentoId of [pagamento()?.id ?? 0]; track $index + pagamentoId) {
      <qor-pagamento-carteira-digital
        class="qor-page-content"
        [compraEmProcesso]="compra()"
        [valorAlteracoes]="valorAlteracoes()"
        [pagamento]="pagamento()"
        [tempoLimitePagamento]="TEMPO_LIMITE"
        [tempoRestante]="tempoRestante()"
        [tempoEsgotado]="tempoEsgotado()"
        [loading]="loading()"
        (tempoExpirado)="onTempoExpirado()"
        (clickedCancelarPagamento)="cancelar()"
        (clickedTentarNovamente)="irParaPagamento()"
        (clickedDeeplink)="handleDeeplink($event)"
        (goBack)="handleGoBack()"
      />
    }
  `,
})
export class PagamentoCarteiraDigitalContainerComponent {
  private readonly router = inject(Router);
  private readonly window = inject(DOCUMENT).defaultView;
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly dialogService = inject(DialogService);
  private readonly relogio = inject(RelogioDaLojaService);

  protected readonly TEMPO_LIMITE = TEMPO_LIMITE;
  protected readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  protected readonly loading = toSignal(this.compraEmProcessoFacade.loading$, { initialValue: false });
  protected readonly valorAlteracoes = toSignal(inject(PagamentoService).valorAlteracoes$, { initialValue: 0 });
  protected readonly pagamento = computed(() => pagamentoDaCarteira(this.compra()));
  private readonly chegada = signal(this.relogio.agora());
  protected readonly tempoRestante = computed(() => segundosRestantes(this.pagamento(), this.chegada()));
  protected readonly tempoEsgotado = linkedSignal<unknown, boolean>({
    source: () => this.pagamento()?.id,
    computation: () => false,
  });

  private isEmFrente = true;

  constructor() {
    interval(INTERVALO)
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => {
        const [compra, id] = [this.compra(), this.pagamento()?.id];
        if (compra && id) this.compraEmProcessoFacade.verificarPagamentoDigital(compra.filial_id, compra.id, id);
        // The code exists though it couldn't be read: nothing else leads to it.
        else if (!this.loading()) this.compraEmProcessoFacade.getCompraEmProcesso(true);
      });
    // Someone may have paid just now: then this purchase must not be offered for payment again.
    this.router.events
      .pipe(
        whileInFront(),
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.compraEmProcessoFacade.getCompraEmProcesso());
  }

  ionViewWillEnter(): void {
    this.isEmFrente = true;
    this.chegada.set(this.relogio.agora());
    // After a reload the countdown may have ended before the page is in front.
    if (this.tempoRestante() > 0) this.tempoEsgotado.set(false);
    this.compraEmProcessoFacade.getCompraEmProcesso();
  }

  ionViewWillLeave(): void {
    this.isEmFrente = false;
  }

  /** Timers rest while the customer pays in the wallet's own app. */
  protected acertarRelogio(): void {
    this.chegada.set(this.relogio.agora());
  }

  protected onTempoExpirado(): void {
    if (!this.isEmFrente || !this.pagamento() || this.tempoEsgotado()) return;
    this.tempoEsgotado.set(true);
    this.dialogService
      .perguntar({
        title: 'Você excedeu o tempo limite para finalizar a compra',
        subTitle: 'Por favor, selecione novamente o tipo de entrega e a forma de pagamento',
        buttonConfirmText: 'Ok',
      })
      .subscribe(() => this.irParaPagamento());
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
        this.compraEmProcessoFacade.cancelarPagamentoDigital(compra.filial_id, compra.id, id);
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
    // Read like a browser, which skips blanks and line ends within the scheme.
    const endereco = link.replace(/[\s\p{Cc}]/gu, '');
    if (!PERIGOSO.test(endereco)) this.window?.open(link, '_system', 'noopener');
  }
}
