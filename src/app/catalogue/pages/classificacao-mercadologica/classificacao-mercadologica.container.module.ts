import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LISTAGEM_PROVIDERS } from '@app/catalogue/listagem/listagem.service';
import { ClassificacaoMercadologicaContainerComponent } from '@app/catalogue/pages/classificacao-mercadologica/classificacao-mercadologica.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { ProdutosSecaoStore } from '@app/state/catalogue-customer/produtos/produtos-secao.store';

/** The stores outlive the page: what the customer asked to be told of stays marked. */
@NgModule({
  imports: [
    BannerStateModule,
    FiltroStateModule,
    RouterModule.forChild([{ path: '', component: ClassificacaoMercadologicaContainerComponent }]),
  ],
  providers: [LISTAGEM_PROVIDERS, ProdutosDepartamentoStore, ProdutosSecaoStore],
})
export class ClassificacaoMercadologicaContainerModule {}
