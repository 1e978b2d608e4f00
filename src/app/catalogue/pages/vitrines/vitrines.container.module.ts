/*
 * Serves the showcase page on the empty path and imports the showcase state module along with it,
 * whose facade the page injects.
 */
import { NgModule } from '@angular/core';
import { VitrinesContainerComponent } from '@app/catalogue/pages/vitrines/vitrines.container';
import { RouterModule } from '@app/core/shared/router.module';
import { VitrineDedicadaStateModule } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.module';

@NgModule({
  imports: [VitrineDedicadaStateModule, RouterModule.forChild([{ path: '', component: VitrinesContainerComponent }])],
})
export default class VitrinesContainerModule {}
