/*
 * Registers the reducer and effects for buying a recipe's ingredients. It also imports
 * `SubstituirProdutoModule`, because these effects hand unavailable ingredients over to the
 * replacement flow, which therefore has to be present wherever this state is used.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { IngredientesReceitaEffects } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.effects';
import {
  ingredientesReceitaFeatureKey,
  ingredientesReceitaReducer,
} from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.reducer';

@NgModule({
  imports: [
    SubstituirProdutoModule,
    StoreModule.forFeature(ingredientesReceitaFeatureKey, ingredientesReceitaReducer),
    EffectsModule.forFeature(IngredientesReceitaEffects),
  ],
})
export class IngredientesReceitaStateModule {}
