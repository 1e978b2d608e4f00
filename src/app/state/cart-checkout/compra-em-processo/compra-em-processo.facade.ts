import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { distinctUntilChanged, filter, map, pairwise, retry, shareReplay, switchMap, take, tap } from 'rxjs';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { conhecer } from '@app/state/base/conhecer';
import { RequestStatus } from '@app/state/base/request-status';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';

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
  private readonly store = inject(Store);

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
    // Try once more. The failure may belong to an earlier request that was still running, for example from the app's
    // start.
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
  /** True while the store is making the purchase: leaving the page no longer stops the purchase. */
  readonly enviada$ = this.store.select(compraEmProcessoSelectors.isEnviada);
  /** The service fee of the open purchase. Without an open purchase, the service fee of the cart. */
  readonly taxaServico$ = this.store.select(compraEmProcessoSelectors.taxaServico);
  readonly buscandoTaxa$ = this.store.select(compraEmProcessoSelectors.isBuscandoTaxa);
  /** Emits once the service fee is known, or fails if it can't be read. */
  readonly taxaConhecida$ = conhecer(
    this.store.select(compraEmProcessoSelectors.isTaxaConhecida),
    () => this.getTaxaServico(),
    inject(Actions).pipe(ofType(CompraEmProcessoActions.getTaxaServicoFailure)),
  );
  readonly hasPortadorValido$ = this.store.select(compraEmProcessoSelectors.hasPortadorValido);
  readonly cashbackUtilizado$ = this.store.select(compraEmProcessoSelectors.getCashbackUtilizadoCompraEmProcesso);
  readonly escolherEntrega$ = inject(Actions).pipe(ofType(CompraEmProcessoActions.escolherEntrega));

  init(): void {
    this.getCompraEmProcesso();
  }

  /** Reads the open purchase from the store. `calada`: a failure shows no message. */
  getCompraEmProcesso(calada = false): void {
    this.store.dispatch(CompraEmProcessoActions.getCompraEmProcesso(calada));
  }

  criarCompra(): void {
    this.store.dispatch(CompraEmProcessoActions.criarCompra());
  }

  escolherEntrega(): void {
    this.store.dispatch(CompraEmProcessoActions.escolherEntrega());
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

  private relerSeFalhou(): void {
    this.store
      .select(compraEmProcessoSelectors.naoFoiLida)
      .pipe(take(1), filter(Boolean))
      .subscribe(() => this.getCompraEmProcesso(true));
  }
}
