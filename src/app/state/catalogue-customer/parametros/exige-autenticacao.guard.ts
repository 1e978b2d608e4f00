/*
 * Lets the login check decide first and asks the store's parameters only when that check doesn't
 * simply pass.
 */
import { inject, Injectable } from '@angular/core';
import { type CanActivate, type GuardResult, type MaybeAsync } from '@angular/router';
import { map, take } from 'rxjs';
import { AuthGuard } from '@app/core/http/auth.guard';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Sends visitors to the login page if the store is open to logged-in customers only. */
@Injectable({ providedIn: 'root' })
export class ExigeAutenticacaoGuard implements CanActivate {
  private readonly authGuard = inject(AuthGuard);
  private readonly parametrosFacade = inject(ParametrosFacade);

  canActivate(...page: Parameters<AuthGuard['canActivate']>): MaybeAsync<GuardResult> {
    const result = this.authGuard.canActivate(...page);
    if (result === true) return true;
    // Waits until the parameters have loaded. If `exige` is false the visitor passes; if true,
    // `result` from the login check stands.
    return this.parametrosFacade.exigeAutenticacao$.pipe(
      take(1),
      map((exige) => !exige || result),
    );
  }
}
