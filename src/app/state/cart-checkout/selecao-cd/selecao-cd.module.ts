/*
 * Registers the state of the waiting cart changes together with its effects, so that importing
 * this one module creates the slice and starts the effects.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { SelecaoCdEffects } from '@app/state/cart-checkout/selecao-cd/selecao-cd.effects';
import { selecaoCdFeatureKey, selecaoCdReducer } from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

@NgModule({
  imports: [StoreModule.forFeature(selecaoCdFeatureKey, selecaoCdReducer), EffectsModule.forFeature(SelecaoCdEffects)],
})
export class SelecaoCdModule {}
