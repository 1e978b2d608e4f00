/*
 * Registers the questions reducer and effects together, because the effects read answers from the
 * state that this reducer keeps.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { PerguntasEffects } from '@app/state/cart-checkout/perguntas/perguntas.effects';
import { perguntasFeatureKey, perguntasReducer } from '@app/state/cart-checkout/perguntas/perguntas.reducer';

@NgModule({
  imports: [StoreModule.forFeature(perguntasFeatureKey, perguntasReducer), EffectsModule.forFeature(PerguntasEffects)],
})
export class PerguntasModule {}
