import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SubstituirProdutoContainerComponent } from '@app/checkout/pages/substituir-produto/substituir-produto.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SubstituirProdutoContainerComponent }])] })
export class SubstituirProdutoContainerModule {}
