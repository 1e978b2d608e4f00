import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { VitrinesContainerComponent } from '@app/catalogue/pages/vitrines/vitrines.container';
import { VitrineDedicadaStateModule } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.module';

@NgModule({
  imports: [VitrineDedicadaStateModule, RouterModule.forChild([{ path: '', component: VitrinesContainerComponent }])],
})
export class VitrinesContainerModule {}
