import { inject, Injectable } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { catchError, map, type Observable, of } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';

/**
 * Opens the page if the cart has products. Opens it even if the cart can't be read: the page then shows the failure,
 * and tries again.
 */
@Injectable({ providedIn: 'root' })
export class CarrinhoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);

  canActivate(): Observable<UrlTree | true> {
    return this.carrinhoFacade.qtdItensConhecida$.pipe(
      catchError((error: ApiError) => of(isIncerta(error) ? null : 0)),
      map((quantidade) => {
        if (quantidade !== null && quantidade <= 0) return this.router.parseUrl('/loja');
        this.carrinhoItensFacade.lerSeFaltar();
        return true;
      }),
    );
  }
}
