import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { MudancaDeLojaEffects } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.effects';
import { MudancaDeLojaFacade } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.facade';

/**
 * Import this module in the pages on which the customer can choose another store. The app then loads these effects only
 * with those pages, not at its start.
 */
@NgModule({ imports: [EffectsModule.forFeature(MudancaDeLojaEffects)], providers: [MudancaDeLojaFacade] })
export class MudancaDeLojaModule {}
