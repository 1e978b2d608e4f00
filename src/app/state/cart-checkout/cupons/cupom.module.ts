/*
 * Registers the coupon reducer and effects as a feature, so the coupon selectors find their state
 * once this module is loaded.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CupomEffects } from '@app/state/cart-checkout/cupons/cupom.effects';
import { cupomFeatureKey, cupomReducer } from '@app/state/cart-checkout/cupons/cupom.reducer';

@NgModule({ imports: [StoreModule.forFeature(cupomFeatureKey, cupomReducer), EffectsModule.forFeature(CupomEffects)] })
export class CupomModule {}
