import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { map, type Observable, take } from 'rxjs';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';

/** Keeps the cart closed while a purchase is open, and the payment while none is; the route says which it needs. */
@Injectable({ providedIn: 'root' })
export class CompraEmProcessoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);

  canActivate({ data }: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<boolean | UrlTree> {
    const precisa = Boolean(data['compraEmProcesso']);
    return this.compraEmProcessoFacade.compraConhecida$.pipe(
      take(1),
      map((compra) => {
        const tem = compra !== null;
        if (tem && !precisa) this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        // Beside a wallet's code that can still be paid, another method would pay twice.
        const temCarteira = tem && precisa && this.compraEmProcessoService.temPagamentoDigitalPendente;
        return temCarteira && !url.startsWith(CARTEIRA) ? this.router.parseUrl(CARTEIRA) : tem === precisa;
      }),
    );
  }
}

const CARTEIRA = '/pagamento/carteira-digital';
