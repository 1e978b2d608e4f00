import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { MudancaDeLojaEffects } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.effects';

/** Where a cart is taken to another store; the start needs none of it. */
@NgModule({ imports: [EffectsModule.forFeature(MudancaDeLojaEffects)] })
export class MudancaDeLojaModule {}
