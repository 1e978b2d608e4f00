/*
 * Adds the `filial` reducer to the store under its feature key and starts `FilialEffects`, so
 * importing this module makes the state work.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FilialEffects } from '@app/state/catalogue-customer/filial/filial.effects';
import { filialFeatureKey, filialReducer } from '@app/state/catalogue-customer/filial/filial.reducer';

@NgModule({
  imports: [StoreModule.forFeature(filialFeatureKey, filialReducer), EffectsModule.forFeature(FilialEffects)],
})
export class FilialStateModule {}
