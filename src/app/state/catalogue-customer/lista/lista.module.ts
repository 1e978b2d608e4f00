/*
 * Registers the reducer and the effects of the shopping lists under `listaFeatureKey`, the key
 * that their selectors read from as well.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ListaEffects } from '@app/state/catalogue-customer/lista/lista.effects';
import { listaFeatureKey, listaReducer } from '@app/state/catalogue-customer/lista/lista.reducer';

@NgModule({
  imports: [StoreModule.forFeature(listaFeatureKey, listaReducer), EffectsModule.forFeature(ListaEffects)],
})
export class ListaStateModule {}
