import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MaisVendidosContainerComponent } from '@app/catalogue/pages/mais-vendidos/mais-vendidos.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MaisVendidosContainerComponent }])] })
export class MaisVendidosContainerModule {}
