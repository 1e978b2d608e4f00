import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { defer, filter, of, skipWhile, take } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';
import { sessaoSelectors } from '@app/state/catalogue-customer/sessao/sessao.selectors';

/** The session to which an anonymous customer's cart belongs. */
@Injectable({ providedIn: 'root' })
export class SessaoFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly sessaoService = inject(SessaoService);

  readonly loaded$ = this.store.select(sessaoSelectors.isLoaded());
  readonly sessaoId$ = this.store.select(sessaoSelectors.getSessaoId());

  private readonly falhou = this.store.selectSignal(sessaoSelectors.hasError());

  /**
   * Tells once that requests name their owner: a cart begun earlier would be nobody's. A session that couldn't be had is
   * asked for again; if it still can't, whoever waits goes on and is refused.
   */
  readonly pronta$ = defer(() => {
    if (this.clienteTokenService.getToken() || this.sessaoService.getSessaoId()) return of(true);
    const falhou = this.falhou();
    if (falhou) this.store.dispatch(SessaoActions.init());
    // The failure may be seen once more: a dispatch waits for the action that led here.
    return this.loaded$.pipe(
      skipWhile((loaded) => falhou && loaded),
      filter(Boolean),
      take(1),
    );
  });

  /** An anonymous customer gets a session, or the cart of the one from an earlier start. */
  init(): void {
    if (this.clienteTokenService.getToken()) return;
    this.store.dispatch(this.sessaoService.getSessaoId() ? SessaoActions.retomar() : SessaoActions.init());
  }
}
