/*
 * Binds the empty child path to the page of all collections, with the banner and collection state
 * it reads; the filter state isn't imported, as this page has no filters.
 */
import { NgModule } from '@angular/core';
import { ColecoesContainerComponent } from '@app/catalogue/pages/colecoes/colecoes.container';
import { RouterModule } from '@app/core/shared/router.module';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { ColecaoStateModule } from '@app/state/catalogue-customer/colecao/colecao.module';

@NgModule({
  imports: [
    BannerStateModule,
    ColecaoStateModule,
    RouterModule.forChild([{ path: '', component: ColecoesContainerComponent }]),
  ],
})
export default class ColecoesContainerModule {}
