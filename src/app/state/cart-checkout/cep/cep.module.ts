/*
 * Registers the CEP reducer under its feature key together with the effects that call the API and
 * feed it answers.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CepEffects } from '@app/state/cart-checkout/cep/cep.effects';
import { cepFeatureKey, cepReducer } from '@app/state/cart-checkout/cep/cep.reducer';

@NgModule({ imports: [StoreModule.forFeature(cepFeatureKey, cepReducer), EffectsModule.forFeature(CepEffects)] })
export class CepModule {}
