import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { CompraEmProcessoEffects } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.effects';
import {
  compraEmProcessoFeatureKey,
  compraEmProcessoReducer,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';
import { CarteiraDigitalEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/carteira-digital.effects';
import { FimDaCompraEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/fim-da-compra.effects';
import { FinalizacaoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/finalizacao.effects';
import { PaginaDoPagamentoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/pagina-do-pagamento.effects';

@NgModule({
  imports: [
    StoreModule.forFeature(compraEmProcessoFeatureKey, compraEmProcessoReducer),
    EffectsModule.forFeature(
      CompraEmProcessoEffects,
      FinalizacaoEffects,
      CarteiraDigitalEffects,
      FimDaCompraEffects,
      PaginaDoPagamentoEffects,
    ),
  ],
})
export class CompraEmProcessoModule {}
