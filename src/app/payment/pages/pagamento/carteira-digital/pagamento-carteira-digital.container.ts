import { Component, computed, DOCUMENT, effect, inject, linkedSignal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { differenceInSeconds } from 'date-fns';
import { filter, interval } from 'rxjs';
import { toDate } from '@app/core/api/dates';
import { whileInFront } from '@app/core/device/while-in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { PagamentoCarteiraDigitalComponent } from '@app/payment/pages/pagamento/carteira-digital/pagamento-carteira-digital.component';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';

/** In seconds. */
const TEMPO_LIMITE = 300;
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
        [pagamento]="pagamento()"
        [tempoLimitePagamento]="TEMPO_LIMITE"
        [tempoRestante]="tempoRestante()"
        [tempoEsgotado]="tempoEsgotado()"
        [loading]="loading()"
        (timerIsRunning)="reter()"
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
  protected readonly pagamentoService = inject(PagamentoService);

  protected readonly TEMPO_LIMITE = TEMPO_LIMITE;
  protected readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$, { initialValue: null });
  protected readonly loading = toSignal(this.compraEmProcessoFacade.loading$, { initialValue: false });
  private readonly currentDate = toSignal(this.compraEmProcessoFacade.currentDate$);
  private readonly currentDateRecebida = toSignal(this.compraEmProcessoFacade.currentDateRecebida$);

  protected readonly pagamento = computed(() => this.compra()?.compra_pagamentos.find((um) => um.carteira_digital));
  private readonly chegada = signal(Date.now());
  /** By the server's clock, and by the time that has passed here since it was read. */
  protected readonly tempoRestante = computed(() => {
    const created = toDate(this.pagamento()?.created);
    if (!created) return 0;
    const doServidor = toDate(this.currentDate());
    const recebida = this.currentDateRecebida();
    const agora = doServidor && recebida ? doServidor.getTime() + this.chegada() - recebida : this.chegada();
    return TEMPO_LIMITE - differenceInSeconds(agora, created);
  });
  protected readonly tempoEsgotado = linkedSignal<unknown, boolean>({
    source: () => this.pagamento()?.id,
    computation: () => false,
  });

  private isEmFrente = true;
  private jaReteve = false;

  constructor() {
    // Whoever went back before the first second could start a second payment beside this one.
    effect(() => {
      if (this.pagamento() && this.tempoRestante() > 0) untracked(() => this.reter());
    });
    interval(INTERVALO)
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => {
        const [compra, id] = [this.compra(), this.pagamento()?.id];
        if (compra && id) this.compraEmProcessoFacade.verificarPagamentoDigital(compra.filial_id, compra.id, id);
      });
    this.compraEmProcessoFacade.pagamentoDigitalEfetuado$
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.pagamentoService.setTimerIsRunning(false));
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
    this.jaReteve = false;
    this.chegada.set(Date.now());
    // After a reload the countdown may have ended before the page is in front.
    if (this.tempoRestante() > 0) this.tempoEsgotado.set(false);
    this.compraEmProcessoFacade.getCompraEmProcesso();
  }

  ionViewWillLeave(): void {
    this.isEmFrente = false;
  }

  /** Timers rest while the customer pays in the wallet's own app. */
  protected acertarRelogio(): void {
    this.chegada.set(Date.now());
  }

  /** As soon as there is something to pay, and once: after that a cancellation may already have let the customer go. */
  protected reter(): void {
    if (this.jaReteve || !this.isEmFrente) return;
    this.jaReteve = true;
    this.pagamentoService.setTimerIsRunning(true);
  }

  protected onTempoExpirado(): void {
    if (!this.isEmFrente || !this.pagamento() || this.tempoEsgotado()) return;
    this.tempoEsgotado.set(true);
    this.pagamentoService.setTimerIsRunning(false);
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
        this.jaReteve = true;
        this.pagamentoService.setTimerIsRunning(false);
        this.compraEmProcessoFacade.cancelarPagamentoDigital(compra.filial_id, compra.id, id);
      });
  }

  protected handleGoBack(): void {
    if (this.tempoEsgotado() || !this.pagamento()) this.irParaPagamento();
    else this.cancelar();
  }

  protected irParaPagamento(): void {
    this.pagamentoService.setTimerIsRunning(false);
    void this.router.navigateByUrl('/pagamento');
  }

  protected handleDeeplink(link: string): void {
    // Read like a browser, which skips blanks and line ends within the scheme.
    const endereco = link.replace(/[\s\p{Cc}]/gu, '');
    if (!PERIGOSO.test(endereco)) this.window?.open(link, '_system', 'noopener');
  }
}
