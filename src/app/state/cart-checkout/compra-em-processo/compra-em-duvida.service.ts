import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { filter, map, merge, shareReplay, startWith, withLatestFrom } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { Storage } from '@app/core/environment/tokens';
import { answeredLate$ } from '@app/core/http/writes-go-on.interceptor';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { NAO_EFETUADA } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';
import { endedLogins } from '@app/state/ended-logins';

const COMPRA_ENVIADA = 'compra-enviada';
/** Longer than a request that is given up. */
const ATE_SURGIR = 90_000;

/**
 * The store may have made a purchase that the customer knows nothing of: what becomes of it once it is found. Either its
 * failure was told (`emDuvida`), or the app was loaded anew before the store had answered (`podeSurgirDeAntes`).
 */
@Injectable({ providedIn: 'root' })
export class CompraEmDuvidaService {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly dialogService = inject(DialogService);
  private readonly criando = inject(Store).selectSignal(compraEmProcessoSelectors.isCriando());
  private readonly compraId = inject(Store).selectSignal(compraEmProcessoSelectors.getCompraEmProcessoId());
  private readonly storage = inject(Storage);
  /** Noted before the app was loaded anew. What another tab notes since is its own affair. */
  private readonly podeSurgirAte = Number(this.storage.getItem(COMPRA_ENVIADA));

  /** Whether the customer was told of a failure, and no purchase was found since. */
  private readonly contada$ = merge(
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraFailure),
      filter(({ error }) => isIncerta(error)),
      map(() => true),
    ),
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess, CompraEmProcessoActions.getCompraEmProcessoSuccess),
      map(() => false),
    ),
    endedLogins().pipe(map(() => false)),
  ).pipe(startWith(false), shareReplay(1));

  /** The same, but a reading that finds none ends it too, and only the request's own late answer begins it again. */
  readonly emDuvida = toSignal(
    merge(
      this.contada$,
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty),
        map(() => false),
      ),
      answeredLate$.pipe(
        filter((url) => url.endsWith('/compras/add')),
        withLatestFrom(this.contada$),
        map(([, contada]) => contada),
      ),
    ),
    { requireSync: true },
  );

  constructor() {
    this.actions$
      .pipe(
        ofType(
          CompraEmProcessoActions.enviarCompra,
          CompraEmProcessoActions.criarCompraSuccess,
          CompraEmProcessoActions.criarCompraFailure,
          CompraEmProcessoActions.getCompraEmProcessoSuccess,
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ type }) => {
        const prazo = type === CompraEmProcessoActions.enviarCompra.type ? Date.now() + ATE_SURGIR : 0;
        this.storage.setItem(COMPRA_ENVIADA, String(prazo));
      });
  }

  /**
   * The app was loaded anew before the store had answered: it may still be making one. Nothing but time ends this, since a
   * reading may come too soon.
   */
  podeSurgirDeAntes(): boolean {
    const falta = this.podeSurgirAte - Date.now();
    return falta > 0 && falta <= ATE_SURGIR;
  }

  /**
   * One in doubt opens its payment while the customer still reads of the failure. Whoever has gone on is asked, and whoever
   * looks at a cart that has lost its products to it.
   */
  seguir(lida: ReturnType<typeof CompraEmProcessoActions.getCompraEmProcessoSuccess>): Action {
    const surgiu =
      this.compraId() === null && (this.podeSurgirDeAntes() || /^\/(carrinho|resumo-compra)/.test(this.router.url));
    if (!this.emDuvida() && !surgiu) return lida;
    if (this.criando() || this.router.url.startsWith('/pagamento')) return lida;
    if (this.emDuvida() && this.dialogService.isOpened(NAO_EFETUADA)) {
      this.dialogService.clearAllOfPage();
      return CompraEmProcessoActions.criarCompraSuccess(lida);
    }
    this.compraEmProcessoService.askFinalizarCompraEmProcesso();
    return lida;
  }
}
