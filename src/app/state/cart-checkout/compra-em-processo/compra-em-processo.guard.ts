import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate } from '@angular/router';
import { map, type Observable, take } from 'rxjs';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Keeps the cart closed while a purchase is open, and the payment while none is; the route says which it needs. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoGuard implements CanActivate {
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  canActivate({ data }: ActivatedRouteSnapshot): Observable<boolean> {
    const precisa = Boolean(data['compraEmProcesso']);
    return this.compraEmProcessoFacade.compraConhecida$.pipe(
      take(1),
      map((compra) => {
        const tem = compra !== null;
        if (tem && !precisa) this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return tem === precisa;
      }),
    );
  }
}
