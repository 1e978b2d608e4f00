/*
 * Registers the reducer and the effects of the injected frames together, since the reducer's list
 * is filled only by actions that the effects dispatch.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { InjecaoIframeEffects } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.effects';
import {
  injecaoIframeFeatureKey,
  injecaoIframeReducer,
} from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(injecaoIframeFeatureKey, injecaoIframeReducer),
    EffectsModule.forFeature(InjecaoIframeEffects),
  ],
})
export class InjecaoIframeStateModule {}
