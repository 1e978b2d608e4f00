/*
 * Puts the invitation's container on the empty path, beside the state module for lists. A route
 * can load the default export without naming the class.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ConviteListaContainerComponent } from '@app/lists-recipes/pages/convite-lista/convite-lista.container';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

@NgModule({
  imports: [ListaStateModule, RouterModule.forChild([{ path: '', component: ConviteListaContainerComponent }])],
})
export default class ConviteListaContainerModule {}
