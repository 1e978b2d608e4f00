import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { DesistirDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.effects';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';

/** For the pages on which a purchase can be given up; the start doesn't load it. */
@NgModule({ imports: [SubstituirProdutoModule, EffectsModule.forFeature(DesistirDaCompraEffects)] })
export class DesistirDaCompraModule {}
