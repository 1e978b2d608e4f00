/*
 * Serves the page of all offers at a single path. The states of banners and filters are imported
 * with it, since the page requests both through their facades.
 */
import { NgModule } from '@angular/core';
import { OfertasContainerComponent } from '@app/catalogue/pages/ofertas/ofertas.container';
import { RouterModule } from '@app/core/shared/router.module';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [
    BannerStateModule,
    FiltroStateModule,
    RouterModule.forChild([{ path: '', component: OfertasContainerComponent }]),
  ],
})
export default class OfertasContainerModule {}
