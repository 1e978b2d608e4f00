/*
 * Registers the discount reducer and its effects together, because the actions need both: one
 * changes the state, the other sends the requests.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { DescontoEffects } from '@app/state/cart-checkout/descontos/desconto.effects';
import { descontoFeatureKey, descontoReducer } from '@app/state/cart-checkout/descontos/desconto.reducer';

@NgModule({
  imports: [StoreModule.forFeature(descontoFeatureKey, descontoReducer), EffectsModule.forFeature(DescontoEffects)],
})
export class DescontoModule {}
