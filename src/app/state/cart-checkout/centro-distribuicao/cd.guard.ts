import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Makes a visitor choose a store before the page opens, if the supermarket demands that. */
@Injectable({ providedIn: 'root' })
export class CdGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly cdFacade = inject(CdFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly clienteTokenService = inject(ClienteTokenService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<boolean | UrlTree> {
    if (this.clienteTokenService.getToken()) return of(true);
    // Wait for `cd$`: when the app starts, it first has to read the store that the customer chose last time.
    const confirmado$ = this.cdFacade.cd$.pipe(switchMap(() => this.cdFacade.cdConfirmado$));
    return combineLatest([this.parametrosFacade.multiplosCds$, this.parametrosFacade.selecaoCdObrigatorio$]).pipe(
      switchMap(([multiplosCds, selecaoObrigatoria]) => (multiplosCds && selecaoObrigatoria ? confirmado$ : of(true))),
      take(1),
      map((passa) => passa || this.router.createUrlTree(['/entrega-retirada'], { queryParams: destino(url) })),
    );
  }
}

/** `/loja` needs no `redirectTo`: after the choice of a store, the customer gets to the shop anyway. */
const destino = (url: string) => (url === '/loja' ? {} : { redirectTo: url });
