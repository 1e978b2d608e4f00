/*
 * Shows the final page of a purchase at the empty child path, and imports the purchase state
 * module along with the route.
 */
import { NgModule } from '@angular/core';
import { CompraResumoFinalContainerComponent } from '@app/checkout/pages/compra-resumo-final/compra-resumo-final.container';
import { RouterModule } from '@app/core/shared/router.module';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';

@NgModule({
  imports: [CompraStateModule, RouterModule.forChild([{ path: '', component: CompraResumoFinalContainerComponent }])],
})
export default class CompraResumoFinalContainerModule {}
