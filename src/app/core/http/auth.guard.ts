import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';

/** Leads visitors to the login, which then leads back to the requested page. */
@Injectable({ providedIn: 'root' })
export class AuthGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): UrlTree | true {
    if (this.clienteTokenService.getToken()) return true;
    // Not `navigateByUrl`: the refused page would stay in the history, and "back" from the login would open it again.
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }
}
