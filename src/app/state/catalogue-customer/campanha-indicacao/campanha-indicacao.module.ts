/*
 * Registers the reducer and the effects of the referral campaign together, because the effects
 * turn requests into the outcomes that the reducer stores. Importing this module makes the
 * feature's state available to the selectors.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CampanhaDeIndicacaoEffects } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.effects';
import {
  campanhaDeIndicacaoFeatureKey,
  campanhaDeIndicacaoReducer,
} from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(campanhaDeIndicacaoFeatureKey, campanhaDeIndicacaoReducer),
    EffectsModule.forFeature(CampanhaDeIndicacaoEffects),
  ],
})
export class CampanhaDeIndicacaoStateModule {}
