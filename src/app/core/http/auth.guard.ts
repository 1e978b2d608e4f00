import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';

/** Redirects visitors to the login page. After the login, the requested page opens. */
@Injectable({ providedIn: 'root' })
export class AuthGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): UrlTree | true {
    if (this.clienteTokenService.getToken()) return true;
    // Return a URL instead of calling `navigateByUrl`. Otherwise the refused page would stay in the history, and a step
    // back from the login page would open it again.
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }
}
