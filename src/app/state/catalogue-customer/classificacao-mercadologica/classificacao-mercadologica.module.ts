/*
 * Registers the reducer and the effects of the departments. The facade is provided in the root and
 * works without this module, but then nothing from here would react to `loadArvore`.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ClassificacaoMercadologicaEffects } from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.effects';
import {
  classificacaoMercadologicaFeatureKey,
  classificacaoMercadologicaReducer,
} from '@app/state/catalogue-customer/classificacao-mercadologica/classificacao-mercadologica.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(classificacaoMercadologicaFeatureKey, classificacaoMercadologicaReducer),
    EffectsModule.forFeature(ClassificacaoMercadologicaEffects),
  ],
})
export class ClassificacaoMercadologicaStateModule {}
