/*
 * Registers the reducer and the effect that read the purchase for an exchange or return. Without
 * this import `getCompra` on the facade would have no effect.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { TrocaDevolucaoEffects } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.effects';
import {
  trocaDevolucaoFeatureKey,
  trocaDevolucaoReducer,
} from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(trocaDevolucaoFeatureKey, trocaDevolucaoReducer),
    EffectsModule.forFeature(TrocaDevolucaoEffects),
  ],
})
export class TrocaDevolucaoStateModule {}
