import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { DesistirDaCompraModule } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.module';
import { CarteiraDigitalEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/carteira-digital.effects';
import { PagarCompraEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.effects';
import { PaginaDoPagamentoEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/pagina-do-pagamento.effects';

/** For the pages of the payment; the start doesn't load it. */
@NgModule({
  imports: [
    DesistirDaCompraModule,
    EffectsModule.forFeature(PagarCompraEffects, CarteiraDigitalEffects, PaginaDoPagamentoEffects),
  ],
})
export class PagarCompraModule {}
