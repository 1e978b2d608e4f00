import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { CarteiraDigitalEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/carteira-digital.effects';
import { FinalizacaoModule } from '@app/state/cart-checkout/compra-em-processo/finalizacao/finalizacao.module';
import { PaginaDoPagamentoEffects } from '@app/state/cart-checkout/compra-em-processo/finalizacao/pagina-do-pagamento.effects';

/** What happens to a purchase only while its payment is open; the start needs none of it. */
@NgModule({ imports: [FinalizacaoModule, EffectsModule.forFeature(CarteiraDigitalEffects, PaginaDoPagamentoEffects)] })
export class PaginaDoPagamentoModule {}
