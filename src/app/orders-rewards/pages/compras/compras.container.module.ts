/*
 * Shows the list of purchases at the empty path and brings in its state; a lazy route can load the
 * default export directly.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ComprasContainerComponent } from '@app/orders-rewards/pages/compras/compras.container';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';

@NgModule({
  imports: [CompraStateModule, RouterModule.forChild([{ path: '', component: ComprasContainerComponent }])],
})
export default class ComprasContainerModule {}
