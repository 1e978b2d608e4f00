/*
 * Binds the empty child path to the collection page and imports the banner, collection and filter
 * state modules beside it, because the page's facades work on those three parts of the state.
 */
import { NgModule } from '@angular/core';
import { ColecaoContainerComponent } from '@app/catalogue/pages/colecao/colecao.container';
import { RouterModule } from '@app/core/shared/router.module';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { ColecaoStateModule } from '@app/state/catalogue-customer/colecao/colecao.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [
    BannerStateModule,
    ColecaoStateModule,
    FiltroStateModule,
    RouterModule.forChild([{ path: '', component: ColecaoContainerComponent }]),
  ],
})
export default class ColecaoContainerModule {}
