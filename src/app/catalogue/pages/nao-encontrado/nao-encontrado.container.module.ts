/*
 * Binds the empty child path to the not-found page, which needs no state module beside its route.
 */
import { NgModule } from '@angular/core';
import { NaoEncontradoContainerComponent } from '@app/catalogue/pages/nao-encontrado/nao-encontrado.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: NaoEncontradoContainerComponent }])] })
export default class NaoEncontradoContainerModule {}
