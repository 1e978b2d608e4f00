import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { catchError, map, of } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { conhecer } from '@app/state/base/conhecer';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';
import { sessaoSelectors } from '@app/state/catalogue-customer/sessao/sessao.selectors';

/** The session that a visitor's cart belongs to. */
@Injectable({ providedIn: 'root' })
export class SessaoFacade {
  private readonly store = inject(Store);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly sessaoService = inject(SessaoService);

  readonly loaded$ = this.store.select(sessaoSelectors.isLoaded);
  readonly sessaoId$ = this.store.select(sessaoSelectors.getSessaoId);

  /**
   * Emits once a new cart can be created, which needs a login or a session. Also emits if the session couldn't be
   * created, because changes of the cart wait for this stream, and would otherwise wait forever.
   */
  readonly pronta$ = conhecer(
    this.sessaoId$.pipe(map(() => Boolean(this.clienteTokenService.getToken() || this.sessaoService.getSessaoId()))),
    () => this.store.dispatch(SessaoActions.init()),
    inject(Actions).pipe(ofType(SessaoActions.loadSessaoFailure)),
  ).pipe(catchError(() => of(false)));

  /** For a visitor, reads the cart of the stored session. If no session is stored, begins a new session. */
  init(): void {
    if (this.clienteTokenService.getToken()) return;
    this.store.dispatch(this.sessaoService.getSessaoId() ? SessaoActions.retomar() : SessaoActions.init());
  }
}
