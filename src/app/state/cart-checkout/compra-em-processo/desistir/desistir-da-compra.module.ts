import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { DesistirDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.effects';
import { DesistirDaCompraFacade } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.facade';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';

/** Loaded with the pages on which a purchase can be given up, not at the app's start. */
@NgModule({
  imports: [SubstituirProdutoModule, EffectsModule.forFeature(DesistirDaCompraEffects)],
  providers: [DesistirDaCompraFacade],
})
export class DesistirDaCompraModule {}
