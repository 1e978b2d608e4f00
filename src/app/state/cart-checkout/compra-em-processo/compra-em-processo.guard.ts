import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, type GuardResult, Router } from '@angular/router';
import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { semPagina } from '@app/core/navigation/sem-pagina';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';

/**
 * Checks the route's `data`: with `compraEmProcesso: true`, the page opens only if there is an open purchase. With
 * `false`, the page opens only if there is no open purchase.
 */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly recusaService = inject(RecusaService);

  canActivate({ data }: ActivatedRouteSnapshot): Observable<GuardResult> {
    const precisa = Boolean(data['compraEmProcesso']);
    const { compraLida$, compraConhecida$ } = this.compraEmProcessoFacade;
    // If the app has started on the payment page and the purchase can't be read, keep trying: there is no previous page
    // to stay on.
    const podeEsperar = () => precisa && semPagina(this.router);
    return compraLida$.pipe(
      catchError((error: ApiError) => (podeEsperar() && isIncerta(error) ? compraConhecida$ : throwError(() => error))),
      switchMap((compra) => {
        const tem = compra !== null;
        if (precisa && !tem) return this.paraCompraPaga();
        if (tem && !precisa) this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return of(tem === precisa);
      }),
      // If the purchase can't be read, don't open the payment page: it would have nothing to show. The cart and the
      // summary don't need the purchase.
      catchError((error: ApiError) => {
        if (precisa) this.recusaService.mostrar(error);
        return of(!precisa);
      }),
    );
  }

  private paraCompraPaga(): Observable<GuardResult> {
    return this.conferirCompraService
      .acharPagaSemAviso()
      .pipe(map((id) => id !== null && this.router.parseUrl(`compra-finalizada/${id}`)));
  }
}
