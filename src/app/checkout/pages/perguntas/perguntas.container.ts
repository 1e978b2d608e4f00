/*
 * Connects the questions page to the state. The route decides once where the questions come from
 * and where the answers go: the cart's payment step, or a purchase already made. Each time the
 * page is entered, the questions are read again, and for a purchase also its earlier answers.
 * Saving hands the answers to the matching facade method.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { injectPerguntasDaCompra } from '@app/checkout/modal-perguntas/perguntas-da-compra';
import { PerguntasComponent } from '@app/checkout/pages/perguntas/perguntas.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type RespostasPerguntas } from '@app/core/models/pergunta';
import { PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/**
 * The page with the store's questions about a purchase. The URL tells which ones: with `pagamento`, those before the
 * purchase is made; with `resumo`, those after the purchase.
 */
@Component({
  selector: 'qor-perguntas-container',
  imports: [PerguntasComponent],
  template: `
    <qor-perguntas
      class="qor-page-content"
      [perguntas]="perguntas()"
      [naoLidas]="naoLidas()"
      [salvando]="salvando()"
      (tentarDeNovo)="perguntasFacade.getPerguntas()"
      (salvarFormulario)="salvarFormulario($event)"
    />
  `,
})
export class PerguntasContainerComponent {
  private readonly router = inject(Router);
  private readonly compraFacade = inject(CompraFacade);
  private readonly layoutUtils = inject(LayoutUtilsService);
  protected readonly perguntasFacade = inject(PerguntasFacade);

  private readonly isResumo = inject(ActivatedRoute).snapshot.paramMap.get('insercao') === PerguntaInsercao.RESUMO;
  /**
   * Both branches need an injection context, so this choice must stay in a field initializer. It
   * must also stay below `isResumo` and `perguntasFacade`, because fields are set from top to
   * bottom.
   */
  protected readonly perguntas = this.isResumo
    ? injectPerguntasDaCompra()
    : toSignal(this.perguntasFacade.perguntasDoPagamento$, { initialValue: [] });
  protected readonly naoLidas = toSignal(this.perguntasFacade.naoLidas$, { initialValue: false });

  /**
   * While true, presses on the save button are ignored. On a phone, saving goes one page back, and a second press would
   * go back twice.
   */
  protected readonly salvando = signal(false);

  constructor() {
    // If the answers are refused, the customer must be able to press save again.
    this.perguntasFacade.respostasRecusadas$.pipe(takeUntilDestroyed()).subscribe(() => this.salvando.set(false));
  }

  ionViewWillEnter(): void {
    // Ionic can show the same instance again, with `salvando` still true from the last save.
    this.salvando.set(false);
    this.perguntasFacade.getPerguntas();
    if (this.isResumo) this.compraFacade.getPerguntasCompraComResposta(this.idCompra());
  }

  protected salvarFormulario(respostas: RespostasPerguntas): void {
    if (this.salvando()) return;
    // Before the purchase this is always true. After it, answers such as { 41: null, 42: '' } give
    // false, so the save button isn't blocked when nothing was filled in.
    const envia = !this.isResumo || Object.values(respostas).some(Boolean);
    this.salvando.set(envia && !this.layoutUtils.isDesktop());
    if (!this.isResumo) return this.perguntasFacade.responderPerguntas(respostas);
    this.perguntasFacade.responderPerguntasResumo(respostas, this.idCompra());
  }

  private idCompra(): number {
    // Read from the current URL at each call. Without the parameter, the result is 0, because
    // Number(null) is 0.
    return Number(this.router.parseUrl(this.router.url).queryParamMap.get('idCompra'));
  }
}
