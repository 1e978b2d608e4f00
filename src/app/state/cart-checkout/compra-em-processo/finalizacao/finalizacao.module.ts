import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { FinalizacaoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/finalizacao.effects';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';

/** For the pages on which a purchase is made, paid or given up; the start needs none of it. */
@NgModule({ imports: [SubstituirProdutoModule, EffectsModule.forFeature(FinalizacaoEffects)] })
export class FinalizacaoModule {}
