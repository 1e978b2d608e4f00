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

/** The purchase between its creation and its payment. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoFacade {
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  /** The first reader starts the load, and starts it anew after each purchase. */
  private readonly compraComStatus$ = this.store.select(compraEmProcessoSelectors.getCompraComStatus()).pipe(
    tap(({ status }) => {
      if (status === RequestStatus.PENDING) this.getCompraEmProcesso();
    }),
    shareReplay({ bufferSize: 1, refCount: true }),
  );

  readonly compraEmProcesso$ = this.compraComStatus$.pipe(
    map(({ compra }) => compra),
    distinctUntilChanged(),
  );
  /** Gives nothing until the server has said whether there is a purchase. */
  readonly compraConhecida$ = this.compraComStatus$.pipe(
    filter(({ conhecida }) => conhecida),
    map(({ compra }) => compra),
  );
  /** The same once, for whoever can't go on without it: asks again where it couldn't be read, and fails with that. */
  readonly compraLida$ = conhecer(
    this.compraComStatus$.pipe(map(({ conhecida }) => conhecida)),
    () => this.relerSeFalhou(),
    inject(Actions).pipe(ofType(CompraEmProcessoActions.getCompraEmProcessoFailure)),
  ).pipe(
    // The start's own reading may have been the one that failed.
    retry(1),
    switchMap(() => this.compraConhecida$.pipe(take(1))),
  );
  /** The held purchase is gone, or another one has taken its place: what was chosen for it ends too. */
  readonly compraEncerrada$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcessoId()).pipe(
    pairwise(),
    filter(([antes]) => antes !== null),
    map(() => undefined),
  );
  /** From the press to the answer, while a purchase is read, made, paid or given up. */
  readonly loading$ = this.store.select(compraEmProcessoSelectors.isLoading());
  /** From the press to the answer: the delivery that it is made with can't be changed meanwhile. */
  readonly criando$ = this.store.select(compraEmProcessoSelectors.isCriando());
  /** From the press to the answer: what is chosen meanwhile can't be paid with. */
  readonly encerrando$ = this.store.select(compraEmProcessoSelectors.isEncerrando());
  /** From the request to the answer: until then whoever leaves gives it up. */
  readonly enviada$ = this.store.select(compraEmProcessoSelectors.isEnviada());
  /** Of the purchase, or else of the cart. */
  readonly taxaServico$ = this.store.select(compraEmProcessoSelectors.taxaServico());
  readonly buscandoTaxa$ = this.store.select(compraEmProcessoSelectors.isBuscandoTaxa());
  /** Waits until the fee is known, and fails where it can't be read. */
  readonly taxaConhecida$ = conhecer(
    this.store.select(compraEmProcessoSelectors.isTaxaConhecida()),
    () => this.getTaxaServico(),
    inject(Actions).pipe(ofType(CompraEmProcessoActions.getTaxaServicoFailure)),
  );
  readonly hasPortadorValido$ = this.store.select(compraEmProcessoSelectors.hasPortadorValido());
  readonly cashbackUtilizado$ = this.store.select(compraEmProcessoSelectors.getCashbackUtilizadoCompraEmProcesso());
  /** Whether one that was given up is a cart again. A payment may stand in the way, or the login may end first. */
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

  /** Not while the page changes: until then the payment's button can still be pressed, and would pay again. */
  finalizarCompra(filialId: number, payload: FinalizacaoCompra): void {
    if (this.router.currentNavigation()) return;
    this.store.dispatch(CompraEmProcessoActions.finalizarCompra({ filialId, payload }));
  }

  /** Without an argument the holder is forgotten. */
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

  recriarCarrinhoContinuarComprando(compraId: number, filialId: number, cdId: number, mudaDeLoja = false): void {
    if (this.router.currentNavigation() && !mudaDeLoja) return;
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

  /** One that is on its way will do. */
  private relerSeFalhou(): void {
    this.store
      .select(compraEmProcessoSelectors.naoFoiLida())
      .pipe(take(1), filter(Boolean))
      .subscribe(() => this.getCompraEmProcesso(true));
  }
}
