/*
 * Maps the empty child path to the maintenance container, as a default export for lazy loading.
 */
import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { ManutencaoContainerComponent } from '@app/shell/pages/manutencao/manutencao.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ManutencaoContainerComponent }])] })
export default class ManutencaoContainerModule {}
