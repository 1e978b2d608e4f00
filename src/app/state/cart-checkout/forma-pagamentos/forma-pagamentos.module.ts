/*
 * Registers the payment method reducer and effects with the root store, under the key constant
 * exported next to the reducer. Selectors have to read the state under that same key.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { FormaPagamentosEffects } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.effects';
import {
  formaPagamentosFeatureKey,
  formaPagamentosReducer,
} from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(formaPagamentosFeatureKey, formaPagamentosReducer),
    EffectsModule.forFeature(FormaPagamentosEffects),
  ],
})
export class FormaPagamentosModule {}
