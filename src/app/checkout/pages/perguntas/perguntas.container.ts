import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, merge } from 'rxjs';
import { injectPerguntasDaCompra } from '@app/checkout/modal-perguntas/perguntas-da-compra';
import { PerguntasComponent } from '@app/checkout/pages/perguntas/perguntas.component';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { injectInFront } from '@app/core/device/in-front';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type RespostasPerguntas } from '@app/core/models/pergunta';
import { PerguntaInsercao } from '@app/core/models/tabelas/pergunta-insercao';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** What the store wants to know before a purchase is made, or about one that is. */
@Component({
  selector: 'qor-perguntas-container',
  imports: [PerguntasComponent],
  template: `
    <qor-perguntas
      class="qor-page-content"
      [perguntas]="perguntas()"
      [semLeitura]="semLeitura()"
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
  protected readonly perguntas = this.isResumo
    ? injectPerguntasDaCompra()
    : toSignal(this.perguntasFacade.perguntasDoPagamento$, { initialValue: [] });
  protected readonly semLeitura = toSignal(this.perguntasFacade.naoLidas$, { initialValue: false });

  /** Saved answers step back on a phone: those of a second press would leave the page behind this one too. */
  protected readonly salvando = signal(false);

  constructor() {
    // Refused by the store, or held here by a page that doesn't open: the next press sends them again.
    merge(this.perguntasFacade.respostasRecusadas$, injectFimDaNavegacao().pipe(filter(injectInFront())))
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.salvando.set(false));
  }

  ionViewWillEnter(): void {
    this.salvando.set(false);
    this.perguntasFacade.getPerguntas();
    if (this.isResumo) this.compraFacade.getPerguntasCompraComResposta(this.idCompra());
  }

  protected salvarFormulario(respostas: RespostasPerguntas): void {
    if (this.salvando()) return;
    const envia = !this.isResumo || Object.values(respostas).some(Boolean);
    this.salvando.set(envia && !this.layoutUtils.isDesktop());
    if (!this.isResumo) return this.perguntasFacade.responderPerguntas(respostas);
    this.perguntasFacade.responderPerguntasResumo(respostas, this.idCompra());
  }

  private idCompra(): number {
    return Number(this.router.parseUrl(this.router.url).queryParamMap.get('idCompra'));
  }
}
