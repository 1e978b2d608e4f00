/*
 * Serves the product page at an empty path, so the `id` that it reads comes from the enclosing
 * route.
 */
import { NgModule } from '@angular/core';
import { ProdutoContainerComponent } from '@app/catalogue/pages/produto/produto.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: ProdutoContainerComponent }])],
})
export default class ProdutoContainerModule {}
