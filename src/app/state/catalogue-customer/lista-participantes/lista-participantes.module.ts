/*
 * Registers the reducer and the effects of the participants' state under one feature key. Both are
 * needed: the reducer sets LOADING on a request, and the effects dispatch the action that ends it.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ListaParticipantesEffects } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.effects';
import {
  listaParticipantesFeatureKey,
  listaParticipantesReducer,
} from '@app/state/catalogue-customer/lista-participantes/lista-participantes.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(listaParticipantesFeatureKey, listaParticipantesReducer),
    EffectsModule.forFeature(ListaParticipantesEffects),
  ],
})
export class ListaParticipantesStateModule {}
