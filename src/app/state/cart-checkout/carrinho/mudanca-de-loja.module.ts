import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { MudancaDeLojaEffects } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.effects';

/**
 * Imported by the pages on which the customer can choose another store, so that the start needn't load these effects.
 */
@NgModule({ imports: [EffectsModule.forFeature(MudancaDeLojaEffects)] })
export class MudancaDeLojaModule {}
