import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { TagProdutosComponent } from '@app/catalogue/pages/tag-produtos/tag-produtos.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TagProdutosComponent }])] })
export class TagProdutosContainerModule {}
