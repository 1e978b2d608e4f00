/*
 * Maps the empty child path to the list of tagged products; the default export lets a lazy route
 * load the module directly.
 */
import { NgModule } from '@angular/core';
import { TagProdutosComponent } from '@app/catalogue/pages/tag-produtos/tag-produtos.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: TagProdutosComponent }])] })
export default class TagProdutosContainerModule {}
