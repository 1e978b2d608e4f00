import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import {
  compraEmProcessoFeatureKey,
  compraEmProcessoReducer,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';
import { CriarCompraEffects } from '@app/state/cart-checkout/compra-em-processo/criar/criar-compra.effects';
import { LerCompraEffects } from '@app/state/cart-checkout/compra-em-processo/ler/ler-compra.effects';
import { FimDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/fim-da-compra.effects';
import { PortadorEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/portador.effects';
import { RecusaDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';

/**
 * Makes and reads purchases. `PagarCompraModule` and `DesistirDaCompraModule` are loaded later, with the pages that
 * need them.
 */
@NgModule({
  imports: [
    StoreModule.forFeature(compraEmProcessoFeatureKey, compraEmProcessoReducer),
    EffectsModule.forFeature(
      LerCompraEffects,
      CriarCompraEffects,
      RecusaDaCompraEffects,
      PortadorEffects,
      FimDaCompraEffects,
    ),
  ],
})
export class CompraEmProcessoModule {}
