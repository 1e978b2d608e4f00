/*
 * Registers the invoicing reducer and its effects with the root store. The state is stored under
 * the same key constant that the selectors use, so both sides have to keep sharing it.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { OpcaoFaturamentoEffects } from '@app/state/cart-checkout/faturamento/opcao-faturamento.effects';
import {
  opcaoFaturamentoFeatureKey,
  opcaoFaturamentoReducer,
} from '@app/state/cart-checkout/faturamento/opcao-faturamento.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(opcaoFaturamentoFeatureKey, opcaoFaturamentoReducer),
    EffectsModule.forFeature(OpcaoFaturamentoEffects),
  ],
})
export class OpcaoFaturamentoModule {}
