import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, type Observable, switchMap, take, timer } from 'rxjs';
import { ConfirmarEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/confirmar-escolha.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { SeguirDecisaoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/seguir-decisao.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** Nothing is delivered to the address in force: a phone's page knows it by the stores, a wide one by the types. */
@Injectable()
export class OutroEnderecoService {
  private readonly confirmarEscolha = inject(ConfirmarEscolhaService);
  private readonly escolha = inject(EscolhaStore);
  private readonly openOverlays = inject(OpenOverlays);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly seguirDecisao = inject(SeguirDecisaoService);
  private readonly loadingEnderecos = toSignal(inject(EnderecoFacade).loading$);

  constructor() {
    if (inject(LayoutUtilsService).isSite()) return;
    this.escolha.respostas$
      .pipe(
        switchMap(({ pergunta, cds, problema }) => {
          const semEntrega = pergunta && !pergunta.isNovo && !problema && !cds.length;
          return semEntrega && this.escolha.isLogged() && !this.escolha.compra() ? this.pedir() : EMPTY;
        }),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /** Another store's offer comes first, and so does whatever else is open over the page, or on its way. */
  pedir(): Observable<unknown> {
    return timer(0, 250).pipe(
      filter(() => this.confirmarEscolha.isAssentado() && !this.loadingEnderecos() && !this.faltaEscolherLoja()),
      filter(() => this.sairDaEscolha.isInFront() && !this.openOverlays.shown.length),
      take(1),
      switchMap(() => this.seguirDecisao.pedirOutroEndereco()),
    );
  }

  /** Several stores deliver to the address in force, and the customer has yet to choose one of them. */
  private faltaEscolherLoja(): boolean {
    return this.confirmarEscolha.decidir(true) === 'escolher-loja';
  }
}
