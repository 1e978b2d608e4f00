import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  type CanDeactivate,
  type GuardResult,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { combineLatest, map, type Observable, of, switchMap, take } from 'rxjs';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** `canDeactivate` lets customers without a mobile number open these pages. */
const SEM_CELULAR = ['/clientes/redefinirSenha', '/cadastrar', '/home', '/menu?bottomNavigation=true'];

/**
 * If the store validates mobile numbers (`pin_ativo`), customers without a mobile number must enter one before they can
 * open a page with this guard.
 */
@Injectable({ providedIn: 'root' })
export class CadastroIncompletoGuard implements CanActivate, CanDeactivate<unknown> {
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): Observable<GuardResult> {
    return this.isCompleto(url);
  }

  canDeactivate(
    _page: unknown,
    _route: ActivatedRouteSnapshot,
    _state: RouterStateSnapshot,
    { url }: RouterStateSnapshot,
  ): Observable<GuardResult> {
    return SEM_CELULAR.includes(url) ? of(true) : this.isCompleto(url);
  }

  private isCompleto(url: string): Observable<GuardResult> {
    return this.clienteFacade.isLogged$.pipe(
      take(1),
      switchMap((isLogged) => (isLogged ? this.temCelular(url) : of(this.login(url)))),
    );
  }

  /**
   * Returns true, or the URL of the page that asks for the missing mobile number. Also returns true if the customer's
   * record couldn't be read, because pages that need the record show this failure themselves.
   */
  private temCelular(url: string): Observable<GuardResult> {
    return combineLatest([this.clienteFacade.cliente$, this.parametrosFacade.pinAtivo$]).pipe(
      take(1),
      map(([cliente, pinAtivo]) => !cliente || !pinAtivo || Boolean(cliente.telefone_celular) || this.completar(url)),
    );
  }

  /** Returns the URL of the login page, which opens if the customer has been logged out since `AuthGuard` ran. */
  private login(url: string): UrlTree {
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }

  private completar(url: string): UrlTree {
    return this.router.createUrlTree(['/validar-telefone/completar-cadastro'], { queryParams: { redirectTo: url } });
  }
}
