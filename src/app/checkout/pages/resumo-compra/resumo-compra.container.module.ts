/*
 * Shows the summary page at the empty child path, with the guard askBeforeStepBack consulted
 * before the router leaves it.
 */
import { NgModule } from '@angular/core';
import { ResumoCompraContainerComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.container';
import { RouterModule } from '@app/core/shared/router.module';
import { askBeforeStepBack } from '@app/core/navigation/ask-before-step-back';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: ResumoCompraContainerComponent, canDeactivate: [askBeforeStepBack] },
    ]),
  ],
})
export default class ResumoCompraContainerModule {}
