import { inject, Injectable } from '@angular/core';
import {
  type ActivatedRouteSnapshot,
  type CanActivate,
  Router,
  type RouterStateSnapshot,
  type UrlTree,
} from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';

/** For customers; a visitor logs in first and then comes back. */
@Injectable({ providedIn: 'root' })
export class AuthGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): UrlTree | true {
    if (this.clienteTokenService.getToken()) return true;
    // Answered, not navigated to: so it takes the place of a refused step of the history, which "back" would meet again.
    return this.router.createUrlTree(['/login'], { queryParams: { redirectTo: url } });
  }
}
