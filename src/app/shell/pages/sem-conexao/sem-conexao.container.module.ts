/*
 * Makes `SemConexaoContainerComponent` the page at the empty child path of the route that loads
 * this module.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { SemConexaoContainerComponent } from '@app/shell/pages/sem-conexao/sem-conexao.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SemConexaoContainerComponent }])] })
export class SemConexaoContainerModule {}
