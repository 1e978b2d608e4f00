import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CompraEmProcessoEffects } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.effects';
import {
  compraEmProcessoFeatureKey,
  compraEmProcessoReducer,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';
import { FinalizacaoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/finalizacao.effects';
import { PaginaDoPagamentoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/pagina-do-pagamento.effects';

@NgModule({
  imports: [
    StoreModule.forFeature(compraEmProcessoFeatureKey, compraEmProcessoReducer),
    EffectsModule.forFeature(CompraEmProcessoEffects, FinalizacaoEffects, PaginaDoPagamentoEffects),
  ],
})
export class CompraEmProcessoModule {}
