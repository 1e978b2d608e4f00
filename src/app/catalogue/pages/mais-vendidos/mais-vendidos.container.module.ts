/*
 * Binds the empty child path to the best-seller page, which provides its product store itself and
 * so needs no state module here.
 */
import { NgModule } from '@angular/core';
import { MaisVendidosContainerComponent } from '@app/catalogue/pages/mais-vendidos/mais-vendidos.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MaisVendidosContainerComponent }])] })
export default class MaisVendidosContainerModule {}
