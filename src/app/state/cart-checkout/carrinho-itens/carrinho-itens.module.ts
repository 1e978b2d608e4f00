/*
 * Puts the cart's lines and their unconfirmed changes into the store, and starts the effects that
 * work with them. `CarrinhoItensEffects` reads the lines, and requests them again when a change
 * makes them outdated.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CarrinhoItensEffects } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.effects';
import {
  carrinhoItensFeatureKey,
  carrinhoItensReducer,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.reducer';
import { EscritasEffects } from '@app/state/cart-checkout/carrinho-itens/escritas.effects';

@NgModule({
  imports: [
    StoreModule.forFeature(carrinhoItensFeatureKey, carrinhoItensReducer),
    EffectsModule.forFeature(EscritasEffects, CarrinhoItensEffects),
  ],
})
export class CarrinhoItensModule {}
