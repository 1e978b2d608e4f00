/*
 * Shows the invitation page at the empty path and imports the referral campaign's state, which the
 * container's facade works with; a lazy route can load the default export directly.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ConvideAmigosContainerComponent } from '@app/orders-rewards/pages/convide-amigos/convide-amigos.container';
import { CampanhaDeIndicacaoStateModule } from '@app/state/catalogue-customer/campanha-indicacao/campanha-indicacao.module';

@NgModule({
  imports: [
    CampanhaDeIndicacaoStateModule,
    RouterModule.forChild([{ path: '', component: ConvideAmigosContainerComponent }]),
  ],
})
export default class ConvideAmigosContainerModule {}
