/*
 * Registers the reducer under its feature key, along with the effects that load the sections. The
 * selectors read the same key, so the facade's streams depend on this module being imported along
 * with the root store.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ConfiguracaoOmnichannelEffects } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.effects';
import {
  configuracaoOmnichannelFeatureKey,
  configuracaoOmnichannelReducer,
} from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(configuracaoOmnichannelFeatureKey, configuracaoOmnichannelReducer),
    EffectsModule.forFeature(ConfiguracaoOmnichannelEffects),
  ],
})
export class ConfiguracaoOmnichannelStateModule {}
