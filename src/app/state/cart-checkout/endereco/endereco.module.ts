import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { EnderecoEffects } from '@app/state/cart-checkout/endereco/endereco.effects';
import { enderecoFeatureKey, enderecoReducer } from '@app/state/cart-checkout/endereco/endereco.reducer';

@NgModule({
  imports: [StoreModule.forFeature(enderecoFeatureKey, enderecoReducer), EffectsModule.forFeature(EnderecoEffects)],
})
export class EnderecoModule {}
