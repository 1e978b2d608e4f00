/*
 * Registers the session reducer under its feature key together with the effects that request,
 * resume and delete the session.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SessaoEffects } from '@app/state/catalogue-customer/sessao/sessao.effects';
import { sessaoFeatureKey, sessaoReducer } from '@app/state/catalogue-customer/sessao/sessao.reducer';

@NgModule({
  imports: [StoreModule.forFeature(sessaoFeatureKey, sessaoReducer), EffectsModule.forFeature(SessaoEffects)],
})
export class SessaoStateModule {}
