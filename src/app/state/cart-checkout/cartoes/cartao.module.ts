/*
 * Registers the reducer and the effects for saved cards together, since a request needs the
 * effects to send it and the reducer to keep its answer.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CartaoEffects } from '@app/state/cart-checkout/cartoes/cartao.effects';
import { cartaoFeatureKey, cartaoReducer } from '@app/state/cart-checkout/cartoes/cartao.reducer';

@NgModule({
  imports: [StoreModule.forFeature(cartaoFeatureKey, cartaoReducer), EffectsModule.forFeature(CartaoEffects)],
})
export class CartaoStateModule {}
