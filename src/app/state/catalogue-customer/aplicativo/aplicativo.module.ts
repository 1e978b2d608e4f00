/*
 * Registers the reducer and the effects as one feature, so importing this module is what makes the
 * actions take effect. `StoreModule.forRoot` and `EffectsModule.forRoot` must be imported at the
 * root.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { AplicativoEffects } from '@app/state/catalogue-customer/aplicativo/aplicativo.effects';
import { aplicativoFeatureKey, aplicativoReducer } from '@app/state/catalogue-customer/aplicativo/aplicativo.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(aplicativoFeatureKey, aplicativoReducer),
    EffectsModule.forFeature(AplicativoEffects),
  ],
})
export class AplicativoStateModule {}
