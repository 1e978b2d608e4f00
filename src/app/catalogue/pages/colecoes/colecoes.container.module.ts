import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ColecoesContainerComponent } from '@app/catalogue/pages/colecoes/colecoes.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { ColecaoStateModule } from '@app/state/catalogue-customer/colecao/colecao.module';

@NgModule({
  imports: [
    BannerStateModule,
    ColecaoStateModule,
    RouterModule.forChild([{ path: '', component: ColecoesContainerComponent }]),
  ],
})
export class ColecoesContainerModule {}
