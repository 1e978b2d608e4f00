/*
 * Registers the reducer and the effects; the facade can be injected without this module, but its
 * state and the reactions to its actions exist only once this is loaded.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SubstituirProdutoEffects } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.effects';
import {
  substituirProdutoFeatureKey,
  substituirProdutoReducer,
} from '@app/state/cart-checkout/substituir-produtos/substituir-produto.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(substituirProdutoFeatureKey, substituirProdutoReducer),
    EffectsModule.forFeature(SubstituirProdutoEffects),
  ],
})
export class SubstituirProdutoModule {}
