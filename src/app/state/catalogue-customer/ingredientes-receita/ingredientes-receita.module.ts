import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { IngredientesReceitaEffects } from '@app/state/catalogue-customer/ingredientes-receita/ingredientes-receita.effects';

@NgModule({
  imports: [SubstituirProdutoModule, EffectsModule.forFeature(IngredientesReceitaEffects)],
})
export class IngredientesReceitaStateModule {}
