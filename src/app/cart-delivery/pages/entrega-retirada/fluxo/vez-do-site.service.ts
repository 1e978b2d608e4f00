import { computed, inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { asapScheduler, combineLatest, defer, first, observeOn, tap } from 'rxjs';
import { CepDoVisitanteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-do-visitante.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** Tells when the website, which has no button "Confirmar", may confirm the marked choice. */
@Injectable()
export class VezDoSiteService {
  private readonly escolha = inject(EscolhaStore);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly isSite = inject(LayoutUtilsService).isSite();
  private readonly loadingEnderecos = toSignal(inject(EnderecoFacade).loading$);
  private readonly movendoCarrinho$ = inject(CdFacade).loading$;
  private readonly informandoCep$ = inject(CepDoVisitanteService).informando$;
  private readonly esperando = signal(false);

  /**
   * True while the website may still confirm the marked choice without a press on a button. If the customer leaves the
   * page in this time, the waiting changes of the cart are kept.
   */
  readonly decideSozinho = computed(() => {
    const { endereco, lendo } = this.escolha;
    if (!this.isSite || !this.sairDaEscolha.isInFront()) return false;
    return lendo() || this.esperando() || (!endereco() && Boolean(this.loadingEnderecos()));
  });

  /** Emits once no stores are being read, the cart isn't being moved, and no visitor is being asked for a CEP. */
  readonly chegou$ = defer(() => {
    this.esperando.set(true);
    return combineLatest([this.movendoCarrinho$, this.informandoCep$]);
  }).pipe(
    first((esperas) => !esperas.some(Boolean)),
    // Continue a tick later: after a move of the cart, `CdFacade.loading$` emits before `AplicarEntregaService.movendo`
    // becomes false.
    observeOn(asapScheduler),
    tap(() => this.esperando.set(false)),
  );
}
