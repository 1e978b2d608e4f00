import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { distinctUntilChanged, filter, map, merge, pairwise, retry, shareReplay, switchMap, take, tap } from 'rxjs';
import { type FinalizacaoCompra, type Portador } from '@app/core/models/finalizacao-compra';
import { conhecer } from '@app/state/base/conhecer';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { endedLogins } from '@app/state/ended-logins';

/**
 * Gives access to the purchase between its creation and its payment. Which stream to use:
 *
 * - `compraEmProcesso$`: to show the purchase on a page. Null if there is no purchase, and until the store has
 *   answered.
 * - `compraConhecida$`: to wait until the store has answered whether there is a purchase.
 * - `compraLida$`: for a press or a guard that needs the store's answer to go on. Emits once, or fails.
 * - `CompraEmProcessoProviderFacade.compraGuardada$`: for effects. Emits the same as `compraEmProcesso$`, but sends no
 *   request.
 */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoFacade {
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly encerrando = this.store.selectSignal(compraEmProcessoSelectors.isEncerrando);

  /** Reads the purchase from the store at the first subscription, and again after a purchase has ended. */
  private readonly compraComStatus$ = this.store.select(compraEmProcessoSelectors.getCompraComStatus).pipe(
    tap(({ status }) => {
      if (status === RequestStatus.PENDING) this.getCompraEmProcesso();
    }),
    shareReplay({ bufferSize: 1, refCount: true }),
  );

  readonly compraEmProcesso$ = this.compraComStatus$.pipe(
    map(({ compra }) => compra),
    distinctUntilChanged(),
  );
  readonly compraConhecida$ = this.compraComStatus$.pipe(
    filter(({ conhecida }) => conhecida),
    map(({ compra }) => compra),
  );
  readonly compraLida$ = conhecer(
    this.compraComStatus$.pipe(map(({ conhecida }) => conhecida)),
    () => this.relerSeFalhou(),
    inject(Actions).pipe(ofType(CompraEmProcessoActions.getCompraEmProcessoFailure)),
  ).pipe(
    // The failed request may be an old one, from the app's start: read the purchase once more.
    retry(1),
    switchMap(() => this.compraConhecida$.pipe(take(1))),
  );
  /** Emits when the open purchase is paid, given up, or replaced by another purchase. */
  readonly compraEncerrada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcessoId).pipe(
    pairwise(),
    filter(([antes]) => antes !== null),
    map(() => undefined),
  );
  /** True while a purchase is being read, made, paid or given up. */
  readonly loading$ = this.store.select(compraEmProcessoSelectors.isLoading);
  /** True from the press on "Realizar Pagamento" until the store's answer. */
  readonly criando$ = this.store.select(compraEmProcessoSelectors.isCriando);
  /** True while the purchase is being paid or given up, and while a wallet's code is being cancelled. */
  readonly encerrando$ = this.store.select(compraEmProcessoSelectors.isEncerrando);
  /** True while the store is making the purchase. Leaving the page no longer stops the purchase then. */
  readonly enviada$ = this.store.select(compraEmProcessoSelectors.isEnviada);
  /** The service fee of the open purchase. Without an open purchase, the service fee of the cart. */
  readonly taxaServico$ = this.store.select(compraEmProcessoSelectors.taxaServico);
  readonly buscandoTaxa$ = this.store.select(compraEmProcessoSelectors.isBuscandoTaxa);
  /** Fails if the service fee can't be read. */
  readonly taxaConhecida$ = conhecer(
    this.store.select(compraEmProcessoSelectors.isTaxaConhecida),
    () => this.getTaxaServico(),
    inject(Actions).pipe(ofType(CompraEmProcessoActions.getTaxaServicoFailure)),
  );
  readonly hasPortadorValido$ = this.store.select(compraEmProcessoSelectors.hasPortadorValido);
  readonly cashbackUtilizado$ = this.store.select(compraEmProcessoSelectors.getCashbackUtilizadoCompraEmProcesso);
  /**
   * Emits the result of `recriarCarrinhoContinuarComprando`: true if the purchase has become a cart again, false if
   * not. Also emits false after a logout.
   */
  readonly devolvida$ = merge(
    inject(Actions).pipe(
      ofType(
        CompraEmProcessoActions.continuarComprandoSuccess,
        CompraEmProcessoActions.continuarComprandoFailure,
        CompraEmProcessoActions.finalizarCompraSuccess,
        CompraEmProcessoActions.finalizarCompraFailure,
      ),
      map((resposta) => 'faltam' in resposta),
    ),
    endedLogins().pipe(map(() => false)),
  );
  readonly escolherEntrega$ = inject(Actions).pipe(ofType(CompraEmProcessoActions.escolherEntrega));

  init(): void {
    this.getCompraEmProcesso();
  }

  /** `calada`: the customer isn't told of a failure. */
  getCompraEmProcesso(calada = false): void {
    this.store.dispatch(CompraEmProcessoActions.getCompraEmProcesso(calada));
  }

  criarCompra(): void {
    this.store.dispatch(CompraEmProcessoActions.criarCompra());
  }

  escolherEntrega(): void {
    this.store.dispatch(CompraEmProcessoActions.escolherEntrega());
  }

  /** Does nothing while the purchase is already being paid or given up, or during a page change. */
  finalizarCompra(filialId: number, payload: FinalizacaoCompra): void {
    if (this.encerrando() || this.router.currentNavigation()) return;
    this.store.dispatch(CompraEmProcessoActions.finalizarCompra({ filialId, payload }));
  }

  setPortador(portador?: Portador): void {
    this.store.dispatch(CompraEmProcessoActions.setPortador({ portador }));
  }

  updateParcelas(parcelas: number): void {
    this.store.dispatch(CompraEmProcessoActions.updateParcelas({ parcelas }));
  }

  updateCvv(cvv: string): void {
    this.store.dispatch(CompraEmProcessoActions.updateCvv({ cvv }));
  }

  setCashback(valorCashback: number): void {
    this.store.dispatch(CompraEmProcessoActions.setCashback({ valorCashback }));
  }

  getTaxaServico(valorInicial?: number): void {
    this.store.dispatch(CompraEmProcessoActions.getTaxaServico({ valorInicial }));
  }

  /**
   * Does nothing while the purchase is already being paid or given up, or during a page change. With `mudaDeLoja`, a
   * page change doesn't matter: the customer is moving the cart to another `cd`.
   */
  recriarCarrinhoContinuarComprando(compraId: number, filialId: number, cdId: number, mudaDeLoja = false): void {
    if (this.encerrando() || (this.router.currentNavigation() && !mudaDeLoja)) return;
    this.store.dispatch(
      CompraEmProcessoActions.recriarCarrinhoContinuarComprando({ compraId, filialId, cdId, mudaDeLoja }),
    );
  }

  verificarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): void {
    this.store.dispatch(CompraEmProcessoActions.verificarPagamentoDigital({ filialId, compraId, compraPagamentoId }));
  }

  cancelarPagamentoDigital(filialId: number, compraId: number, compraPagamentoId: number): void {
    this.store.dispatch(CompraEmProcessoActions.cancelarPagamentoDigital({ filialId, compraId, compraPagamentoId }));
  }

  private relerSeFalhou(): void {
    this.store
      .select(compraEmProcessoSelectors.naoFoiLida)
      .pipe(take(1), filter(Boolean))
      .subscribe(() => this.getCompraEmProcesso(true));
  }
}
