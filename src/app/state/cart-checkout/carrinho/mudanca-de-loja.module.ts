import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { MudancaDeLojaEffects } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.effects';

/** For the pages on which the customer can take the cart to another store; the start doesn't load it. */
@NgModule({ imports: [EffectsModule.forFeature(MudancaDeLojaEffects)] })
export class MudancaDeLojaModule {}
