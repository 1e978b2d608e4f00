/*
 * Connects `CompraComponent` to the state of the purchases. The route fixes the id; `ler` opens
 * that purchase and requests its questions when the page is entered or the customer tries again,
 * and signals made from the facade's observables feed the inputs. The component's outputs come
 * back to handlers that repeat, track or cancel the purchase, or open its products. A return to
 * the app also reads the purchase again, but only while this page is in front.
 */
import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, merge } from 'rxjs';
import { onResume } from '@app/core/device/on-resume';
import { injectInFront } from '@app/core/navigation/in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { aguardar } from '@app/core/shared/aguardar';
import { QtdItensProdutosPipe } from '@app/core/shared/pipes/qtd-itens-produtos.pipe';
import { CompraAbertaService } from '@app/orders-rewards/compra-shared/compra-aberta.service';
import { type Cancelamento, CompraComponent } from '@app/orders-rewards/compra-shared/compra.component';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

@Component({
  selector: 'qor-compra-container',
  imports: [CompraComponent],
  template: `
    <qor-compra
      class="qor-page-content"
      [compra]="compra()"
      [naoLida]="naoLida() ?? false"
      [perguntas]="perguntas() ?? []"
      [aguardaPerguntas]="aguardaPerguntas()"
      (tentarDeNovo)="ler()"
      (rastrearCompra)="handleRastrearCompra($event)"
      (repetirCompra)="handleRepetirCompra()"
      (cancelarCompra)="handleCancelarCompra($event)"
      (verProdutos)="handleVerProdutos()"
    />
  `,
})
export class CompraContainerComponent {
  private readonly router = inject(Router);
  private readonly compraAbertaService = inject(CompraAbertaService);
  private readonly compraFacade = inject(CompraFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly dialogService = inject(DialogService);
  private readonly iframeService = inject(IframeService);

  private readonly compraId = Number(inject(ActivatedRoute).snapshot.paramMap.get('compra'));
  /**
   * Whichever purchase the shared state has selected, which may belong to another page. Use
   * `compra` instead, which checks the id.
   */
  private readonly selecionada = toSignal(this.compraFacade.compra$);
  /** Null while another purchase is selected in the state. */
  protected readonly compra = computed(() => {
    // The strict comparison is why `compraId` is converted to a number. If the route says 8705 and
    // the state still holds 8704, the result is null, so the page never shows the wrong purchase.
    const compra = this.selecionada();
    return compra?.id === this.compraId ? compra : null;
  });
  protected readonly naoLida = toSignal(this.compraFacade.compraNaoLida$);
  protected readonly perguntas = toSignal(this.compraFacade.perguntas$);
  /**
   * True until the store's questions to the customer have loaded, but for a second at most. The card with the questions
   * is near the top, and would push the other cards down.
   */
  protected readonly aguardaPerguntas = aguardar(
    merge(this.compraFacade.perguntas$, this.compraFacade.hasError$).pipe(filter(Boolean)),
    1000,
  );

  /**
   * `isInFront` is obtained once but called at each return to the app, so a page kept behind
   * another one sends no request. The spec expects this read to fail without a message, unlike the
   * one in `ler`.
   */
  constructor() {
    const isInFront = injectInFront();
    onResume(() => isInFront() && this.compraFacade.getCompra(this.compraId, true));
  }

  ionViewWillEnter(): void {
    this.ler();
  }

  /**
   * Two separate requests: the questions may load although the purchase fails, and the error must
   * stay visible then.
   */
  protected ler(): void {
    this.compraAbertaService.abrir(this.compraId);
    this.compraFacade.getPerguntasCompraComResposta(this.compraId);
  }

  /**
   * Repeats the purchase after a confirmation. `temCompraEmProcesso` is read before the null
   * check, so its dialog can open even when no purchase is loaded.
   */
  protected handleRepetirCompra(): void {
    const compra = this.compra();
    // Not a plain check: with an unpaid purchase, `temCompraEmProcesso` also opens a dialog.
    if (this.compraEmProcessoService.temCompraEmProcesso || !compra) return;
    // `filter(Boolean)` stops a refusal here. The id comes from the purchase named in the
    // question, even if the selection changes while the dialog is open.
    this.dialogService
      .perguntar({
        title: 'Deseja repetir a compra?',
        subTitle: `Deseja fazer novamente a compra dos ${new QtdItensProdutosPipe().transform(compra.produtos)}?`,
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Repetir a compra',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.compraFacade.repetirCompra(compra.id));
  }

  /**
   * `track` is what the frame opens. The option is off so that closing the frame doesn't send the
   * customer to the home page.
   */
  protected handleRastrearCompra(track: string): void {
    void this.iframeService.open(track, { navigateHomeOnClose: false });
  }

  /**
   * Uses the id and status from the event, not the current signals, so the two belong to the same
   * purchase.
   */
  protected handleCancelarCompra({ compraId, compra_status_id, observacao }: Cancelamento): void {
    this.compraFacade.cancelarCompra(compraId, compra_status_id, observacao);
  }

  protected handleVerProdutos(): void {
    // Built from the route's id, so it works even while `compra` is null.
    void this.router.navigateByUrl(`/minha-conta/detalhes-compra/${this.compraId}/itens`);
  }
}
