/*
 * Maps the empty child path to the cart container, with a default export that lazy routes can load
 * directly.
 */
import { NgModule } from '@angular/core';
import { CarrinhoContainerComponent } from '@app/cart-delivery/pages/carrinho/carrinho.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CarrinhoContainerComponent }])] })
export default class CarrinhoContainerModule {}
