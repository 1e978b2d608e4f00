/*
 * Importing it adds the address state with its reducer and the effects of two classes to the
 * store, whose root must be set up first with `StoreModule.forRoot` and `EffectsModule.forRoot`.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { EnderecoDeEntregaEffects } from '@app/state/cart-checkout/endereco/endereco-de-entrega.effects';
import { EnderecoEffects } from '@app/state/cart-checkout/endereco/endereco.effects';
import { enderecoFeatureKey, enderecoReducer } from '@app/state/cart-checkout/endereco/endereco.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(enderecoFeatureKey, enderecoReducer),
    EffectsModule.forFeature(EnderecoEffects, EnderecoDeEntregaEffects),
  ],
})
export class EnderecoModule {}
