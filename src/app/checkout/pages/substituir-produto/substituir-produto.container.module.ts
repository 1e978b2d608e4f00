/*
 * Makes the page loadable as a route of its own, together with the state it needs. The guard on
 * the empty path runs before the router leaves the page and can refuse the step.
 */
import { NgModule } from '@angular/core';
import { SubstituirProdutoContainerComponent } from '@app/checkout/pages/substituir-produto/substituir-produto.container';
import { RouterModule } from '@app/core/shared/router.module';
import { askBeforeStepBack } from '@app/core/navigation/ask-before-step-back';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';

@NgModule({
  imports: [
    SubstituirProdutoModule,
    RouterModule.forChild([
      { path: '', component: SubstituirProdutoContainerComponent, canDeactivate: [askBeforeStepBack] },
    ]),
  ],
})
export default class SubstituirProdutoContainerModule {}
