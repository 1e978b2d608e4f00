import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, type CanActivate, Router, type RouterStateSnapshot } from '@angular/router';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';

/** For customers; a visitor logs in first and then comes back. */
@Injectable({ providedIn: 'root' })
export class AuthGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): boolean {
    if (this.clienteTokenService.getToken()) return true;
    void this.router.navigate(['/login'], { queryParams: { redirectTo: url } });
    return false;
  }
}
