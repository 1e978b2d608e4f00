/*
 * Gives components access to the omnichannel state without touching the store: they call
 * `loadConfiguracaoOmnichannel()` and read the result from the streams. Creating the facade loads
 * nothing.
 */
import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { ConfiguracaoOmnichannelActions } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.actions';
import { configuracaoOmnichannelSelectors } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.selectors';

/** The sections of the omnichannel home page (`/home`). */
@Injectable({ providedIn: 'root' })
export class ConfiguracaoOmnichannelFacade {
  private readonly store = inject(Store);

  /**
   * Is `null` before the first success and after a failure, whereas an empty array means that the
   * store has no sections.
   */
  readonly configuracoes$ = this.store.select(configuracaoOmnichannelSelectors.getData);
  readonly loading$ = this.store.select(configuracaoOmnichannelSelectors.isLoading);
  readonly hasError$ = this.store.select(configuracaoOmnichannelSelectors.hasError);
  readonly error$ = this.store.select(configuracaoOmnichannelSelectors.getError);

  loadConfiguracaoOmnichannel(): void {
    this.store.dispatch(ConfiguracaoOmnichannelActions.loadConfiguracaoOmnichannel());
  }
}
