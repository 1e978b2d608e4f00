import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { DesistirDaCompraModule } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.module';
import { CarteiraDigitalEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/carteira-digital.effects';
import { EscolhasGuardadasEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/escolhas-guardadas.effects';
import { PagarCompraEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.effects';
import { PagarCompraFacade } from '@app/state/cart-checkout/compra-em-processo/pagar/pagar-compra.facade';
import { PaginaDoPagamentoEffects } from '@app/state/cart-checkout/compra-em-processo/pagar/pagina-do-pagamento.effects';

/** Loaded with the payment pages, not at the app's start. */
@NgModule({
  imports: [
    DesistirDaCompraModule,
    EffectsModule.forFeature(
      PagarCompraEffects,
      CarteiraDigitalEffects,
      PaginaDoPagamentoEffects,
      EscolhasGuardadasEffects,
    ),
  ],
  providers: [PagarCompraFacade],
})
export class PagarCompraModule {}
