/*
 * Puts the recipes page on the empty path and imports the state modules for banners and recipes,
 * since the container asks for both as soon as it is created.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ListaReceitasContainerComponent } from '@app/lists-recipes/pages/lista-receitas/lista-receitas.container';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { ReceitasStateModule } from '@app/state/catalogue-customer/receitas/receitas.module';

@NgModule({
  imports: [
    BannerStateModule,
    ReceitasStateModule,
    RouterModule.forChild([{ path: '', component: ListaReceitasContainerComponent }]),
  ],
})
export default class ListaReceitasContainerModule {}
