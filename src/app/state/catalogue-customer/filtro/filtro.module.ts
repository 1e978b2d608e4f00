/*
 * Registers the filter reducer under its feature key, together with the effects, so that an
 * importing module gets both halves of this state.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FiltroEffects } from '@app/state/catalogue-customer/filtro/filtro.effects';
import { filtroFeatureKey, filtroReducer } from '@app/state/catalogue-customer/filtro/filtro.reducer';

@NgModule({
  imports: [StoreModule.forFeature(filtroFeatureKey, filtroReducer), EffectsModule.forFeature(FiltroEffects)],
})
export class FiltroStateModule {}
