/*
 * Makes the home page a child route at the empty path; the default export lets a lazy route import
 * the module without naming it.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { HomeOmnichannelContainerComponent } from '@app/home-content/pages/home-omnichannel/home-omnichannel.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';

@NgModule({
  imports: [BannerStateModule, RouterModule.forChild([{ path: '', component: HomeOmnichannelContainerComponent }])],
})
export default class HomeOmnichannelContainerModule {}
