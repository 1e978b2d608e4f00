import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CompraEmProcessoEffects } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.effects';
import {
  compraEmProcessoFeatureKey,
  compraEmProcessoReducer,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';
import { FimDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/fim-da-compra.effects';
import { PortadorEffects } from '@app/state/cart-checkout/compra-em-processo/portador.effects';
import { RecusaDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';

@NgModule({
  imports: [
    StoreModule.forFeature(compraEmProcessoFeatureKey, compraEmProcessoReducer),
    EffectsModule.forFeature(CompraEmProcessoEffects, FimDaCompraEffects, PortadorEffects, RecusaDaCompraEffects),
  ],
})
export class CompraEmProcessoModule {}
