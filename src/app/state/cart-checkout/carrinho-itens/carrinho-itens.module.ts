import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CarrinhoItensEffects } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.effects';
import {
  carrinhoItensFeatureKey,
  carrinhoItensReducer,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(carrinhoItensFeatureKey, carrinhoItensReducer),
    EffectsModule.forFeature(CarrinhoItensEffects),
  ],
})
export class CarrinhoItensModule {}
