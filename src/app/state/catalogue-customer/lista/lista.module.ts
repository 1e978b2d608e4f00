import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaEffects } from '@app/state/catalogue-customer/lista/lista.effects';
import { listaFeatureKey, listaReducer } from '@app/state/catalogue-customer/lista/lista.reducer';

/** A list isn't deleted before the changes of its items are answered. */
@NgModule({
  imports: [
    ListaItensStateModule,
    StoreModule.forFeature(listaFeatureKey, listaReducer),
    EffectsModule.forFeature(ListaEffects),
  ],
})
export class ListaStateModule {}
