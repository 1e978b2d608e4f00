import { NgModule } from '@angular/core';
import { LISTAGEM_PROVIDERS } from '@app/catalogue/listagem/listagem.service';
import { ClassificacaoMercadologicaContainerComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container';
import { RouterModule } from '@app/core/shared/router.module';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';

/** Outlives the page: what the customer asked to be told of stays marked. */
@NgModule({
  imports: [
    BannerStateModule,
    FiltroStateModule,
    RouterModule.forChild([{ path: '', component: ClassificacaoMercadologicaContainerComponent }]),
  ],
  providers: LISTAGEM_PROVIDERS,
})
export class ClassificacaoMercadologicaContainerModule {}
