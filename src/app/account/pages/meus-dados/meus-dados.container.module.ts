/*
 * Maps the empty path to the container for editing customer data and default-exports the module
 * for a lazy route.
 */
import { NgModule } from '@angular/core';
import { MeusDadosContainerComponent } from '@app/account/pages/meus-dados/meus-dados.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MeusDadosContainerComponent }])] })
export default class MeusDadosContainerModule {}
