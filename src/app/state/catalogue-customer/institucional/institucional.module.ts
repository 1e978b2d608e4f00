/*
 * Connects the reducer and the effects of the informational pages to the store. The application
 * must have called `StoreModule.forRoot` and `EffectsModule.forRoot`, because `forFeature` only
 * adds to what these set up.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { InstitucionalEffects } from '@app/state/catalogue-customer/institucional/institucional.effects';
import { institucionalFeatureKey } from '@app/state/catalogue-customer/institucional/institucional.feature-key';
import { institucionalReducer } from '@app/state/catalogue-customer/institucional/institucional.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(institucionalFeatureKey, institucionalReducer),
    EffectsModule.forFeature(InstitucionalEffects),
  ],
})
export class InstitucionalStateModule {}
