import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { GuardarEntregaEffects } from '@app/state/cart-checkout/tipo-entregas/guardar-entrega.effects';

/** Where a delivery is chosen, and where it is paid for; the start needs none of it. */
@NgModule({ imports: [EffectsModule.forFeature(GuardarEntregaEffects)] })
export class GuardarEntregaModule {}
