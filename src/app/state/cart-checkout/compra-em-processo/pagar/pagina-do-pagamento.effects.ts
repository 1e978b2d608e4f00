import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  asapScheduler,
  asyncScheduler,
  catchError,
  exhaustMap,
  filter,
  map,
  merge,
  observeOn,
  of,
  pairwise,
  tap,
  throttleTime,
  withLatestFrom,
} from 'rxjs';
import { MessageService } from '@app/core/overlays/message.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { NAO_ESTA_ABERTA } from '@app/state/cart-checkout/compra-em-processo/desistir/devolver-com-produtos.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import {
  pagamentoDaCarteira,
  temCodigoAberto,
} from '@app/state/cart-checkout/compra-em-processo/pagar/codigo-da-carteira';
import { jaPaga } from '@app/state/cart-checkout/compra-em-processo/pagar/ja-paga';
import { RelogioDaLojaService } from '@app/state/cart-checkout/compra-em-processo/pagar/relogio-da-loja.service';

const PAGAMENTO = '/pagamento';
const CARTEIRA = '/pagamento/carteira-digital';
const PAUSA = 3000;

/**
 * Changes the page if the payment page on the screen no longer fits the purchase. Leaves the payment if there is no
 * open purchase any more. Opens the page with the wallet's code while the customer can pay with that code.
 */
@Injectable()
export class PaginaDoPagamentoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly messageService = inject(MessageService);
  private readonly overlaysService = inject(OverlaysService);
  private readonly relogio = inject(RelogioDaLojaService);

  private readonly situacao = this.store.selectSignal(compraEmProcessoSelectors.getCompraComStatus);
  private readonly devolvendo = this.store.selectSignal(compraEmProcessoSelectors.isDevolvendo);

  /** Emits only while a payment page is open: true after the purchase was read, false after the page was opened. */
  private readonly emFrente$ = merge(
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess, CompraEmProcessoActions.getCompraEmProcessoEmpty),
      map(() => true),
    ),
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(() => false),
    ),
  ).pipe(
    observeOn(asapScheduler), // let other effects run first: they may open another page
    filter(() => this.isEmFrente()),
  );

  private readonly ultimaCompra$ = this.store
    .select(compraEmProcessoSelectors.getCompraEmProcesso)
    .pipe(filter((compra) => compra !== null));

  seguirCodigo$ = createEffect(
    () =>
      this.emFrente$.pipe(
        tap((lida) => {
          const { compra } = this.situacao();
          const noCodigo = this.router.url.startsWith(CARTEIRA);
          if (!noCodigo && temCodigoAberto(compra, this.relogio.agora())) this.levar(CARTEIRA);
          // Leave the page of the wallet's code if the purchase has no such code. If the code has expired, stay: the
          // page says so.
          if (noCodigo && lida && compra && !pagamentoDaCarteira(compra)) this.levar(PAGAMENTO);
        }),
      ),
    { dispatch: false },
  );

  /**
   * If another device has replaced the open purchase, asks whether to continue with the new purchase. Without this
   * question, the customer might pay the new purchase without noticing.
   */
  dizerQueMudou$ = createEffect(
    () =>
      this.store.select(compraEmProcessoSelectors.getCompraEmProcessoId).pipe(
        pairwise(),
        filter(([antes, agora]) => antes !== null && agora !== null && this.router.url.startsWith(PAGAMENTO)),
        observeOn(asyncScheduler), // let a running page change finish first: it would close the dialog
        tap(() => this.compraEmProcessoService.askFinalizarCompraEmProcesso()),
      ),
    { dispatch: false },
  );

  /** Leaves the payment page if the purchase was paid in another window, or given up on another device. */
  sairSemCompra$ = createEffect(() =>
    this.emFrente$.pipe(
      filter(() => this.isSemCompra()),
      // Pause between two attempts to leave the payment page. If no other page can be opened, this effect would
      // otherwise repeat at once, for ever.
      throttleTime(PAUSA, undefined, { leading: true, trailing: true }),
      withLatestFrom(this.ultimaCompra$),
      exhaustMap(([, { id, filial_id }]) =>
        this.conferirCompraService.desfecho(filial_id, id).pipe(
          catchError(() => of(null)),
          // Do nothing if the customer has left the payment page or made another purchase during the request.
          filter(() => this.isEmFrente() && this.isSemCompra()),
          map((desfecho) => {
            if (desfecho?.fim === 'paga') return jaPaga(id, desfecho.compra_status_id);
            this.overlaysService.clearIfAllowed();
            this.messageService.openErrorMessage(NAO_ESTA_ABERTA, 5);
            return CompraEmProcessoActions.continuarComprandoSuccess({ pagina: this.router.url, faltam: [] });
          }),
        ),
      ),
    ),
  );

  private levar(url: string): void {
    this.overlaysService.clearIfAllowed();
    void this.router.navigateByUrl(url);
  }

  private isSemCompra(): boolean {
    const { compra, conhecida } = this.situacao();
    return !compra && conhecida;
  }

  /** True if a payment page is open, and the purchase isn't being given up. Giving it up opens another page anyway. */
  private isEmFrente(): boolean {
    return this.router.url.startsWith(PAGAMENTO) && !this.router.currentNavigation() && !this.devolvendo();
  }
}
