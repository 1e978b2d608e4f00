/*
 * Routes the empty path to the sign-up container, lets previousStepGuard decide whether the
 * customer may leave it, and imports the state module for the institutional pages, whose privacy
 * policy the container opens.
 */
import { NgModule } from '@angular/core';
import { CadastroContainerComponent } from '@app/account/pages/cadastro/cadastro.container';
import { previousStepGuard } from '@app/core/navigation/previous-step.guard';
import { RouterModule } from '@app/core/shared/router.module';
import { InstitucionalStateModule } from '@app/state/catalogue-customer/institucional/institucional.module';

@NgModule({
  imports: [
    InstitucionalStateModule,
    RouterModule.forChild([{ path: '', component: CadastroContainerComponent, canDeactivate: [previousStepGuard] }]),
  ],
})
export default class CadastroContainerModule {}
