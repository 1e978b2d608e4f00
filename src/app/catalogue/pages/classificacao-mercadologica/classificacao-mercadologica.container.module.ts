import { NgModule } from '@angular/core';
import { ClassificacaoMercadologicaContainerComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container';
import { RouterModule } from '@app/core/shared/router.module';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

@NgModule({
  imports: [
    BannerStateModule,
    FiltroStateModule,
    RouterModule.forChild([{ path: '', component: ClassificacaoMercadologicaContainerComponent }]),
  ],
})
export default class ClassificacaoMercadologicaContainerModule {}
