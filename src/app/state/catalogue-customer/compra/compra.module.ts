/*
 * Registers the reducer and the effects for purchases with the NgRx root store. Without this
 * import the actions that `CompraFacade` dispatches would change no state and send no request.
 * `SubstituirProdutoModule` comes along with it.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { CompraEffects } from '@app/state/catalogue-customer/compra/compra.effects';
import { compraFeatureKey, compraReducer } from '@app/state/catalogue-customer/compra/compra.reducer';

@NgModule({
  imports: [
    SubstituirProdutoModule,
    StoreModule.forFeature(compraFeatureKey, compraReducer),
    EffectsModule.forFeature(CompraEffects),
  ],
})
export class CompraStateModule {}
