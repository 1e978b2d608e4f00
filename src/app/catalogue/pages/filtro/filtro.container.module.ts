/*
 * Binds the empty child path to the filter page, whose component lives in the shared listing
 * folder, and imports the filter state with it.
 */
import { NgModule } from '@angular/core';
import { FiltroContainerComponent } from '@app/catalogue/listagem/filtro-container.component';
import { RouterModule } from '@app/core/shared/router.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [FiltroStateModule, RouterModule.forChild([{ path: '', component: FiltroContainerComponent }])],
})
export default class FiltroContainerModule {}
