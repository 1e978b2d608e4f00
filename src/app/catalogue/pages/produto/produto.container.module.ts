import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ProdutoContainerComponent } from '@app/catalogue/pages/produto/produto.container';

@NgModule({
  imports: [RouterModule.forChild([{ path: '', component: ProdutoContainerComponent }])],
})
export class ProdutoContainerModule {}
