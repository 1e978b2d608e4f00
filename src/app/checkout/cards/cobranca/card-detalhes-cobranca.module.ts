/*
 * Lets code based on NgModules use the standalone billing card through one import.
 */
import { NgModule } from '@angular/core';
import { CardDetalhesCobrancaComponent } from '@app/checkout/cards/cobranca/card-detalhes-cobranca.component';

@NgModule({ imports: [CardDetalhesCobrancaComponent], exports: [CardDetalhesCobrancaComponent] })
export class CardDetalhesCobrancaModule {}
