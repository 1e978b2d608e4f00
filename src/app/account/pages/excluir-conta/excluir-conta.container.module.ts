/*
 * Routes the empty path to the page for deleting the account, with no guard on leaving it.
 */
import { NgModule } from '@angular/core';
import { ExcluirContaComponent } from '@app/account/pages/excluir-conta/excluir-conta.component';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ExcluirContaComponent }])] })
export default class ExcluirContaContainerModule {}
