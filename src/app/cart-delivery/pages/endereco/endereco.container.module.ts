/*
 * Shows the address page at the empty child path, so the parent route alone determines its
 * address.
 */
import { NgModule } from '@angular/core';
import { EnderecoContainerComponent } from '@app/cart-delivery/pages/endereco/endereco.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: EnderecoContainerComponent }])] })
export default class EnderecoContainerModule {}
