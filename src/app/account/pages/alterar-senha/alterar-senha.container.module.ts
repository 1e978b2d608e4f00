/*
 * Maps the empty child path to the container component, so the page opens at whatever path loads
 * this module.
 */
import { NgModule } from '@angular/core';
import { AlterarSenhaContainerComponent } from '@app/account/pages/alterar-senha/alterar-senha.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: AlterarSenhaContainerComponent }])] })
export default class AlterarSenhaContainerModule {}
