import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CarrinhoContainerComponent } from '@app/cart-delivery/pages/carrinho/carrinho.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CarrinhoContainerComponent }])] })
export class CarrinhoContainerModule {}
