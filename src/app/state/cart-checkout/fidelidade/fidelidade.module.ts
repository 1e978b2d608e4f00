/*
 * Registers the loyalty reducer and effects with the root store. `FidelidadeEffects` has no
 * `providedIn`, so it is `EffectsModule.forFeature` that provides and starts it.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FidelidadeEffects } from '@app/state/cart-checkout/fidelidade/fidelidade.effects';
import { fidelidadeFeatureKey, fidelidadeReducer } from '@app/state/cart-checkout/fidelidade/fidelidade.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(fidelidadeFeatureKey, fidelidadeReducer),
    EffectsModule.forFeature(FidelidadeEffects),
  ],
})
export class FidelidadeModule {}
