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

/** Pages that open without a mobile number. */
const SEM_CELULAR = ['/clientes/redefinirSenha', '/cadastrar', '/home', '/menu?bottomNavigation=true'];

/** With `pin_ativo`, a customer without a mobile number must give one before the page opens. */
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

  /** Also true if the customer's record couldn't be read: a page that needs the record shows the failure itself. */
  private temCelular(url: string): Observable<GuardResult> {
    return combineLatest([this.clienteFacade.cliente$, this.parametrosFacade.pinAtivo$]).pipe(
      take(1),
      map(([cliente, pinAtivo]) => !cliente || !pinAtivo || Boolean(cliente.telefone_celular) || this.completar(url)),
    );
  }

  /** The login has ended since `AuthGuard` let the customer pass. */
  private login(url: string): UrlTree {
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }

  private completar(url: string): UrlTree {
    return this.router.createUrlTree(['/validar-telefone/completar-cadastro'], { queryParams: { redirectTo: url } });
  }
}
