/*
 * Registers the reducer and the effects of the collections as a feature, so the state exists and
 * requests are answered once this module is imported.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ColecaoEffects } from '@app/state/catalogue-customer/colecao/colecao.effects';
import { colecaoFeatureKey, colecaoReducer } from '@app/state/catalogue-customer/colecao/colecao.reducer';

@NgModule({
  imports: [StoreModule.forFeature(colecaoFeatureKey, colecaoReducer), EffectsModule.forFeature(ColecaoEffects)],
})
export class ColecaoStateModule {}
