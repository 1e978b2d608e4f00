/*
 * Lets a customer with a token pass at once, and otherwise waits for the store's
 * `exigeAutenticacao$` setting. Where that demands a login, it opens the login page and refuses
 * the route.
 */
import { inject, Injectable } from '@angular/core';
import { type CanActivate, type MaybeAsync, Router } from '@angular/router';
import { map, take, tap } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Some stores are open to their customers only. */
@Injectable({ providedIn: 'root' })
export class ExigeAutenticacaoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly parametrosFacade = inject(ParametrosFacade);

  canActivate(): MaybeAsync<boolean> {
    if (this.clienteTokenService.getToken()) return true;
    // The first value decides: true navigates to the login and becomes false for the router, false
    // becomes true and opens the page.
    return this.parametrosFacade.exigeAutenticacao$.pipe(
      take(1),
      tap((exige) => {
        if (exige) void this.router.navigateByUrl('/login');
      }),
      map((exige) => !exige),
    );
  }
}
