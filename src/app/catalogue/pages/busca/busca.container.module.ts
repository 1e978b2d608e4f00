import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { BuscaContainerComponent } from '@app/catalogue/pages/busca/busca.container';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [FiltroStateModule, RouterModule.forChild([{ path: '', component: BuscaContainerComponent }])],
})
export class BuscaContainerModule {}
