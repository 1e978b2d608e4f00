/*
 * Registers the cart's reducer under `carrinhoFeatureKey`, the same key that `carrinhoSelectors`
 * reads with, and starts the two effects classes, so the cart's actions get both their state
 * changes and their side effects.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CarrinhoDoVisitanteEffects } from '@app/state/cart-checkout/carrinho/carrinho-do-visitante.effects';
import { CarrinhoEffects } from '@app/state/cart-checkout/carrinho/carrinho.effects';
import { carrinhoFeatureKey, carrinhoReducer } from '@app/state/cart-checkout/carrinho/carrinho.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(carrinhoFeatureKey, carrinhoReducer),
    EffectsModule.forFeature(CarrinhoEffects, CarrinhoDoVisitanteEffects),
  ],
})
export class CarrinhoModule {}
