/*
 * Waits for each answer about the stores that deliver and, if the current address has none, asks
 * once for another address through `SeguirDecisaoService`. The answers come from `EscolhaStore`,
 * and the request is held back until the page is ready for it. On the website the constructor
 * subscribes to nothing, so there a request starts only when other code subscribes to what `pedir`
 * returns.
 */
import { computed, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, type Observable, switchMap, take } from 'rxjs';
import { ConfirmarEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/confirmar-escolha.service';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { SeguirDecisaoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/seguir-decisao.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** Asks for another address if no store delivers to the current address. */
@Injectable()
export class OutroEnderecoService {
  private readonly confirmarEscolha = inject(ConfirmarEscolhaService);
  private readonly escolha = inject(EscolhaStore);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly seguirDecisao = inject(SeguirDecisaoService);
  private readonly loadingEnderecos = toSignal(inject(EnderecoFacade).loading$);

  private readonly podePedir$ = toObservable(
    computed(
      () =>
        this.sairDaEscolha.isInFront() &&
        this.confirmarEscolha.isAssentado() &&
        !this.loadingEnderecos() &&
        this.confirmarEscolha.decidir(true) !== 'escolher-loja',
    ),
  );

  constructor() {
    // On the website, `TiposDoDestinoService` decides when to ask for another address.
    if (inject(LayoutUtilsService).isSite()) return;
    // A failed look-up also has an empty `cds`, but its `problema` is set, so `isSemLojas` is
    // false and nothing is asked. A newer answer cancels a request that is still waiting.
    this.escolha.respostas$
      .pipe(
        switchMap(() => (this.escolha.isSemLojas() ? this.pedir() : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe();
  }

  /**
   * Without `take(1)`, each later change of `podePedir$` back to true would ask again.
   */
  pedir(): Observable<unknown> {
    return this.podePedir$.pipe(
      filter(Boolean),
      take(1),
      switchMap(() => this.seguirDecisao.pedirOutroEndereco()),
    );
  }
}
