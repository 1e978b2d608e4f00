/*
 * Registers the recipe reducer under its feature key together with the effects, so that importing
 * this module makes both the state and its requests work.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ReceitasEffects } from '@app/state/catalogue-customer/receitas/receitas.effects';
import { receitasFeatureKey, receitasReducer } from '@app/state/catalogue-customer/receitas/receitas.reducer';

@NgModule({
  imports: [StoreModule.forFeature(receitasFeatureKey, receitasReducer), EffectsModule.forFeature(ReceitasEffects)],
})
export class ReceitasStateModule {}
