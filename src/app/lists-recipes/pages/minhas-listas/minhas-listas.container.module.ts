import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ListaContainerComponent } from '@app/lists-recipes/pages/minhas-listas/lista.container';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

@NgModule({
  imports: [ListaStateModule, RouterModule.forChild([{ path: '', component: ListaContainerComponent }])],
})
export default class MinhasListasContainerModule {}
