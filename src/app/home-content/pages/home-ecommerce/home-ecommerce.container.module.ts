/*
 * Lazy-loaded route for the shop's home: its empty path shows the container, and the two state
 * modules supply the banners and showcases that the container requests through their facades.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { HomeEcommerceContainerComponent } from '@app/home-content/pages/home-ecommerce/home-ecommerce.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { VitrineDedicadaStateModule } from '@app/state/catalogue-customer/vitrine-dedicada/vitrine-dedicada.module';

@NgModule({
  imports: [
    BannerStateModule,
    RouterModule.forChild([{ path: '', component: HomeEcommerceContainerComponent }]),
    VitrineDedicadaStateModule,
  ],
})
export default class HomeEcommerceContainerModule {}
