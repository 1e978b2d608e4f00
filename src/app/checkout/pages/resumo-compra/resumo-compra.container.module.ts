import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ResumoCompraContainerComponent } from '@app/checkout/pages/resumo-compra/resumo-compra.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ResumoCompraContainerComponent }])] })
export class ResumoCompraContainerModule {}
