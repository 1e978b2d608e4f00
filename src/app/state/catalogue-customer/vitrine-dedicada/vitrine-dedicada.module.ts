/*
 * Registers the reducer and the effect for the showcases under their feature key. Without this
 * import the facade could neither load showcases nor find their state.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { VitrineDedicadaEffects } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.effects';
import {
  vitrineDedicadaFeatureKey,
  vitrineDedicadaReducer,
} from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(vitrineDedicadaFeatureKey, vitrineDedicadaReducer),
    EffectsModule.forFeature(VitrineDedicadaEffects),
  ],
})
export class VitrineDedicadaStateModule {}
