/*
 * Registers the customer's slice of the store under its feature key, together with two effect
 * classes, so that the actions dispatched by the facade reach both the reducer and the effects.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { ClienteSmsEffects } from '@app/state/catalogue-customer/cliente-sms/cliente-sms.effects';
import { ClienteEffects } from '@app/state/catalogue-customer/cliente/cliente.effects';
import { clienteFeatureKey, clienteReducer } from '@app/state/catalogue-customer/cliente/cliente.reducer';

@NgModule({
  imports: [
    StoreModule.forFeature(clienteFeatureKey, clienteReducer),
    EffectsModule.forFeature(ClienteSmsEffects, ClienteEffects),
  ],
})
export class ClienteStateModule {}
