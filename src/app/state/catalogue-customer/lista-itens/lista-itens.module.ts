/*
 * Connects the reducer and the effects of the shopping lists' products to the store. It also
 * imports `SubstituirProdutoModule`, because the effects open the substitution of products that
 * couldn't be added to the cart.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { ListaItensEffects } from '@app/state/catalogue-customer/lista-itens/lista-itens.effects';
import { listaItensFeatureKey, listaItensReducer } from '@app/state/catalogue-customer/lista-itens/lista-itens.reducer';

@NgModule({
  imports: [
    SubstituirProdutoModule,
    StoreModule.forFeature(listaItensFeatureKey, listaItensReducer),
    EffectsModule.forFeature(ListaItensEffects),
  ],
})
export class ListaItensStateModule {}
