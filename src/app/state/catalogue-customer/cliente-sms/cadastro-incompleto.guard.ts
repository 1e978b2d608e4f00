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

const FREE = ['/clientes/redefinirSenha', '/cadastrar', '/home', '/menu?bottomNavigation=true'];

/** A customer without a mobile number gives one first, where the store works with them. */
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
    return FREE.includes(url) ? of(true) : this.isCompleto(url);
  }

  private isCompleto(url: string): Observable<GuardResult> {
    return this.clienteFacade.isLogged$.pipe(
      take(1),
      switchMap((isLogged) => (isLogged ? this.temCelular(url) : of(this.login(url)))),
    );
  }

  /** Most pages can do without a record that couldn't be read, and the others say so: the next one asks again. */
  private temCelular(url: string): Observable<GuardResult> {
    return combineLatest([this.clienteFacade.cliente$, this.parametrosFacade.pinAtivo$]).pipe(
      take(1),
      map(([cliente, pinAtivo]) => !cliente || !pinAtivo || Boolean(cliente.telefone_celular) || this.completar(url)),
    );
  }

  /** The login has ended while its customer was being read. */
  private login(url: string): UrlTree {
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }

  private completar(url: string): UrlTree {
    return this.router.createUrlTree(['/validar-telefone/completar-cadastro'], { queryParams: { redirectTo: url } });
  }
}
