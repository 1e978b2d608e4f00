import { NgModule } from '@angular/core';
import { BuscaContainerComponent } from '@app/catalogue/pages/busca/busca.container';
import { RouterModule } from '@app/core/shared/router.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [FiltroStateModule, RouterModule.forChild([{ path: '', component: BuscaContainerComponent }])],
})
export default class BuscaContainerModule {}
