/*
 * Registers the cashback reducer and effects together. Importing the module also starts the
 * effects that react to refused payments and to a loaded `filial`.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CashbackEffects } from '@app/state/catalogue-customer/cashback/cashback.effects';
import { cashbackFeatureKey, cashbackReducer } from '@app/state/catalogue-customer/cashback/cashback.reducer';

@NgModule({
  imports: [StoreModule.forFeature(cashbackFeatureKey, cashbackReducer), EffectsModule.forFeature(CashbackEffects)],
})
export class CashbackStateModule {}
