/*
 * Registers the reducer under its feature key together with the effects, so importing this module
 * makes both the notification state and its requests work.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { NotificacaoEffects } from '@app/state/catalogue-customer/notificacao/notificacao.effects';
import {
  notificacaoFeatureKey,
  notificacaoReducer,
} from '@app/state/catalogue-customer/notificacao/notificacao.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(notificacaoFeatureKey, notificacaoReducer),
    EffectsModule.forFeature(NotificacaoEffects),
  ],
})
export class NotificacaoStateModule {}
