import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, type GuardResult, Router } from '@angular/router';
import { catchError, map, type Observable, of, switchMap, throwError } from 'rxjs';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { semPagina } from '@app/core/device/sem-pagina';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { CarrinhoRepetidoService } from '@app/state/cart-checkout/compra-em-processo/carrinho-repetido.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';

/** Keeps the cart closed while a purchase is open, and the payment while none is; the route says which it needs. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly carrinhoRepetidoService = inject(CarrinhoRepetidoService);
  private readonly recusaService = inject(RecusaService);

  canActivate({ data }: ActivatedRouteSnapshot): Observable<GuardResult> {
    const precisa = Boolean(data['compraEmProcesso']);
    const { compraLida$, compraConhecida$ } = this.compraEmProcessoFacade;
    // Nobody has a page to stay on yet: the start says what is missing, and the payment comes as soon as it can be read.
    const espera = () => precisa && semPagina(this.router);
    return compraLida$.pipe(
      insistir(undefined, () => !espera()),
      catchError((error: ApiError) => (espera() && isIncerta(error) ? compraConhecida$ : throwError(() => error))),
      switchMap((compra) => {
        const tem = compra !== null;
        if (precisa && !tem) return this.paraCompraPaga();
        if (tem && !precisa) this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return of(tem === precisa);
      }),
      // The cart opens all the same: the store won't make a second purchase beside an open one.
      catchError((error: ApiError) => {
        if (precisa) this.recusaService.mostrar(error);
        return of(!precisa);
      }),
    );
  }

  private paraCompraPaga(): Observable<GuardResult> {
    return this.conferirCompraService.pagaSemAviso().pipe(
      map((id) => {
        if (id === null) return false;
        this.carrinhoRepetidoService.compraPaga(id);
        return this.router.parseUrl(`compra-finalizada/${id}`);
      }),
    );
  }
}
