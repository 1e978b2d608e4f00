import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { EnderecoContainerComponent } from '@app/cart-delivery/pages/endereco/endereco.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: EnderecoContainerComponent }])] })
export class EnderecoContainerModule {}
