import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { FiltroContainerComponent } from '@app/catalogue/listagem/filtro-container.component';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [FiltroStateModule, RouterModule.forChild([{ path: '', component: FiltroContainerComponent }])],
})
export class FiltroContainerModule {}
