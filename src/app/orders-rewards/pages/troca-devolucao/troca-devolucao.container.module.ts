/*
 * Makes the page available at the empty child path, together with the state it reads from.
 * `previousStepGuard` is consulted before the page is left. The default export suits a lazily
 * loaded route.
 */
import { NgModule } from '@angular/core';
import { previousStepGuard } from '@app/core/navigation/previous-step.guard';
import { RouterModule } from '@app/core/shared/router.module';
import { TrocaDevolucaoContainerComponent } from '@app/orders-rewards/pages/troca-devolucao/troca-devolucao.container';
import { TrocaDevolucaoStateModule } from '@app/state/catalogue-customer/troca-devolucao/troca-devolucao.module';

@NgModule({
  imports: [
    TrocaDevolucaoStateModule,
    RouterModule.forChild([
      { path: '', component: TrocaDevolucaoContainerComponent, canDeactivate: [previousStepGuard] },
    ]),
  ],
})
export default class TrocaDevolucaoContainerModule {}
