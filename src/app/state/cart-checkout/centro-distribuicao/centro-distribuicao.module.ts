/*
 * Registers the store's reducer and effects as a feature. Both belong together: the effects pick
 * the first store once the branch has loaded, and the reducer records that choice.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CentroDistribuicaoEffects } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.effects';
import {
  centroDistribuicaoFeatureKey,
  centroDistribuicaoReducer,
} from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(centroDistribuicaoFeatureKey, centroDistribuicaoReducer),
    EffectsModule.forFeature(CentroDistribuicaoEffects),
  ],
})
export class CentroDistribuicaoModule {}
