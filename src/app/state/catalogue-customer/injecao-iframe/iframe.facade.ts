/*
 * Loads the list of injected frames and exposes it to the pages that show buttons for them.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { InjecaoIframeActions } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.actions';
import { injecaoIframeSelectors } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.selectors';

@Injectable({ providedIn: 'root' })
export class IframeFacade {
  private readonly store = inject(Store);

  readonly iframes$ = this.store.select(injecaoIframeSelectors.getData);

  /**
   * One call is enough for as long as the app runs: the effect repeats the request by itself when
   * the selected `cd` changes.
   */
  getIframes(dispositivo: TipoDispositivo = TipoDispositivo.APLICATIVO): void {
    this.store.dispatch(InjecaoIframeActions.getIframes({ dispositivo }));
  }
}
