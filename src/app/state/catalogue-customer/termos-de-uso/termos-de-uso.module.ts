/*
 * Registers the reducer and the effects for the terms of use. Without this import the facade's
 * actions would change no state and send no request.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { TermosDeUsoEffects } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.effects';
import {
  termosDeUsoFeatureKey,
  termosDeUsoReducer,
} from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(termosDeUsoFeatureKey, termosDeUsoReducer),
    EffectsModule.forFeature(TermosDeUsoEffects),
  ],
})
export class TermosDeUsoStateModule {}
