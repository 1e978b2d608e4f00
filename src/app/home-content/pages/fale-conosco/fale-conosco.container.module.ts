/*
 * Lazy-loaded route for the contact page: its empty path shows the container, and
 * `CompraStateModule` brings in the purchase state that the container's `CompraFacade` reads.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { FaleConoscoContainerComponent } from '@app/home-content/pages/fale-conosco/fale-conosco.container';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';

@NgModule({
  imports: [CompraStateModule, RouterModule.forChild([{ path: '', component: FaleConoscoContainerComponent }])],
})
export default class FaleConoscoContainerModule {}
