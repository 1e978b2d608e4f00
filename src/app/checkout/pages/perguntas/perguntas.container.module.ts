/*
 * Shows the questions page at the empty child path, and imports the purchase state module, whose
 * facade the page uses for earlier answers.
 */
import { NgModule } from '@angular/core';
import { PerguntasContainerComponent } from '@app/checkout/pages/perguntas/perguntas.container';
import { RouterModule } from '@app/core/shared/router.module';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';

@NgModule({
  imports: [CompraStateModule, RouterModule.forChild([{ path: '', component: PerguntasContainerComponent }])],
})
export default class PerguntasContainerModule {}
