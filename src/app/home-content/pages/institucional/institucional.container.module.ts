/*
 * Ties the institutional screens to their paths and brings in the state for pages and banners that
 * they read.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { InstitucionalContainerComponent } from '@app/home-content/pages/institucional/institucional.container';
import { ListaInstitucionalContainerComponent } from '@app/home-content/pages/institucional/lista-institucional.container';
import { SimularFreteContainerComponent } from '@app/home-content/pages/institucional/simular-frete/simular-frete.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { InstitucionalStateModule } from '@app/state/catalogue-customer/institucional/institucional.module';

/**
 * The simulator's path has one segment and `pagina/:slug` has two, so neither can be taken for the
 * other, whatever the order. The default export lets a lazy route import the module without naming
 * it.
 */
@NgModule({
  imports: [
    BannerStateModule,
    InstitucionalStateModule,
    RouterModule.forChild([
      { path: '', component: ListaInstitucionalContainerComponent },
      { path: 'simulador-de-frete', component: SimularFreteContainerComponent },
      { path: 'pagina/:slug', component: InstitucionalContainerComponent },
    ]),
  ],
})
export default class InstitucionalContainerModule {}
