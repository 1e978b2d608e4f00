/*
 * Registers the reducer under the feature key that the selectors are built with, and starts two
 * classes of effects; without it, the actions would change no state and send no requests.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { EntregaEscolhidaEffects } from '@app/state/cart-checkout/tipo-entregas/entrega-escolhida.effects';
import { TipoEntregasEffects } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.effects';
import {
  tipoEntregasFeatureKey,
  tipoEntregasReducer,
} from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(tipoEntregasFeatureKey, tipoEntregasReducer),
    EffectsModule.forFeature(TipoEntregasEffects, EntregaEscolhidaEffects),
  ],
})
export class TipoEntregasModule {}
