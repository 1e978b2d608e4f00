import { inject, Injectable } from '@angular/core';
import { type CanActivate, type GuardResult, type MaybeAsync, Router } from '@angular/router';
import { map, take } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Sends visitors to the login page if the store is open to logged-in customers only. */
@Injectable({ providedIn: 'root' })
export class ExigeAutenticacaoGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly parametrosFacade = inject(ParametrosFacade);

  canActivate(): MaybeAsync<GuardResult> {
    if (this.clienteTokenService.getToken()) return true;
    return this.parametrosFacade.exigeAutenticacao$.pipe(
      take(1),
      map((exige) => !exige || this.router.parseUrl('/login')),
    );
  }
}
