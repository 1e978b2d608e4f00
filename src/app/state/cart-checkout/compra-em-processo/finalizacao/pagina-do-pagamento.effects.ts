import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  asapScheduler,
  asyncScheduler,
  catchError,
  concatMap,
  exhaustMap,
  filter,
  fromEvent,
  ignoreElements,
  map,
  merge,
  type Observable,
  observeOn,
  of,
  pairwise,
  startWith,
  switchMap,
  take,
  tap,
  throttleTime,
  withLatestFrom,
} from 'rxjs';
import { injectFimDaNavegacao } from '@app/core/device/fim-da-navegacao';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { MessageService } from '@app/core/overlays/message.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { pagamentoDaCarteira, temCodigoAberto } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { NAO_ESTA_ABERTA } from '@app/state/cart-checkout/compra-em-processo/finalizacao/devolver-com-produtos.service';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/ja-paga';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/relogio-da-loja.service';

const PAGAMENTO = '/pagamento';
const CARTEIRA = '/pagamento/carteira-digital';
const PAUSA = 3000;

/**
 * The payment page in front follows what has become of the purchase, by whichever road that is known: without one it is
 * left, and while a wallet's code can be paid, that is the only way to pay.
 */
@Injectable()
export class PaginaDoPagamentoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly messageService = inject(MessageService);
  private readonly overlaysService = inject(OverlaysService);
  private readonly relogio = inject(RelogioDaLojaService);

  /** What giving it up leads to comes at its end: until then the cart lacks something. */
  private readonly devolvendo = this.store.selectSignal(compraEmProcessoSelectors.isDevolvendo());

  /** With true where the purchase has just been read. Whatever leads elsewhere because of that comes first. */
  private readonly emFrente$ = merge(
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess, CompraEmProcessoActions.getCompraEmProcessoEmpty),
      map(() => true),
    ),
    injectFimDaNavegacao().pipe(map(() => false)),
  ).pipe(
    observeOn(asapScheduler),
    filter(() => this.isEmFrente()),
  );

  private readonly situacao$ = this.store.select(compraEmProcessoSelectors.getCompraComStatus());
  private readonly semCompra$ = this.situacao$.pipe(
    take(1),
    filter(({ compra, conhecida }) => this.isEmFrente() && !compra && conhecida),
  );
  /** Held last, and maybe still. */
  private readonly ultimaCompra$ = this.store
    .select(compraEmProcessoSelectors.getCompraEmProcesso())
    .pipe(filter((compra) => compra !== null));

  /** The customer is giving it up, here. */
  private readonly desistida$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.continuarComprando),
    map(({ compraId }) => compraId),
    startWith(null),
  );

  seguirCodigo$ = createEffect(
    () =>
      this.emFrente$.pipe(
        attachLatestOnce(this.situacao$),
        tap(([lida, { compra }]) => {
          const noCodigo = this.router.url.startsWith(CARTEIRA);
          const aberto = temCodigoAberto(compra, this.relogio.agora());
          if (aberto && !noCodigo) this.levar(CARTEIRA);
          // One that has expired says so there.
          if (lida && compra && noCodigo && !pagamentoDaCarteira(compra)) this.levar(PAGAMENTO);
        }),
      ),
    { dispatch: false },
  );

  /** Another device has put another purchase in its place. Asked last: whatever leads elsewhere closes what was open. */
  dizerQueMudou$ = createEffect(
    () =>
      this.store.select(compraEmProcessoSelectors.getCompraEmProcessoId()).pipe(
        pairwise(),
        filter(([antes, agora]) => antes !== null && agora !== null && this.router.url.startsWith(PAGAMENTO)),
        observeOn(asyncScheduler),
        tap(() => this.compraEmProcessoService.askFinalizarCompraEmProcesso()),
      ),
    { dispatch: false },
  );

  /** While the network was gone nobody heard what became of it. */
  relerComRede$ = createEffect(() =>
    fromEvent(window, 'online').pipe(
      filter(() => this.isEmFrente()),
      map(() => CompraEmProcessoActions.getCompraEmProcesso(true)),
    ),
  );

  /** It may have been paid in another window. Else its products are in the cart again, or gone. */
  sairSemCompra$ = createEffect(() =>
    this.emFrente$.pipe(
      concatMap(() => this.semCompra$),
      // A page that can't be fetched leaves this one in front, and that is no reason to ask without a pause.
      throttleTime(PAUSA, undefined, { leading: true, trailing: true }),
      concatMap(() => this.semCompra$),
      withLatestFrom(this.ultimaCompra$, this.desistida$),
      exhaustMap(([, { id, filial_id }, desistidaId]) =>
        this.conferirCompraService.desfecho(filial_id, id).pipe(
          catchError(() => of(null)),
          // The next purchase may be there by now.
          concatMap((desfecho) => this.semCompra$.pipe(map(() => desfecho))),
          switchMap((desfecho) => {
            const { fim, compra_status_id } = desfecho ?? {};
            if (fim === 'paga') return of(jaPaga(id, compra_status_id));
            return this.voltarAoCarrinho(fim === 'carrinho' && id !== desistidaId);
          }),
        ),
      ),
    ),
  );

  /** The cart is read first: the summary opens only with something in it. `surpresa`: the customer hasn't asked for it. */
  private voltarAoCarrinho(surpresa: boolean): Observable<never> {
    this.carrinhoFacade.getCarrinho();
    this.carrinhoItensFacade.getItensCarrinho();
    return this.carrinhoFacade.loading$.pipe(
      filter((loading) => !loading),
      take(1),
      filter(() => this.isEmFrente()),
      tap(() => {
        this.levar(this.layoutUtilsService.isDesktop() ? '/loja' : '/resumo-compra');
        if (!surpresa) return;
        this.messageService.openErrorMessage(NAO_ESTA_ABERTA, 5);
      }),
      ignoreElements(),
    );
  }

  /** What was asked on the page goes with it. */
  private levar(url: string): void {
    if (!this.isEmFrente()) return;
    this.overlaysService.clearIfAllowed();
    void this.router.navigateByUrl(url);
  }

  private isEmFrente(): boolean {
    return this.router.url.startsWith(PAGAMENTO) && !this.router.currentNavigation() && !this.devolvendo();
  }
}
