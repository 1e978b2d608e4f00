import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { CarrinhoAntigoContainerComponent } from '@app/cart-delivery/pages/carrinho-antigo/carrinho-antigo.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: CarrinhoAntigoContainerComponent }])] })
export class CarrinhoAntigoContainerModule {}
