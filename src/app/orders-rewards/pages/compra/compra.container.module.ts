/*
 * Routes a purchase to its page and, under `itens`, to its products. Neither path declares the
 * `compra` parameter that both containers read, so the route that loads this module must supply
 * it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { CompraItensContainerComponent } from '@app/orders-rewards/pages/compra/compra-itens.container';
import { CompraContainerComponent } from '@app/orders-rewards/pages/compra/compra.container';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';

@NgModule({
  imports: [
    CompraStateModule,
    RouterModule.forChild([
      { path: '', component: CompraContainerComponent },
      { path: 'itens', component: CompraItensContainerComponent },
    ]),
  ],
})
export default class CompraContainerModule {}
