import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ManutencaoContainerComponent } from '@app/shell/pages/manutencao/manutencao.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ManutencaoContainerComponent }])] })
export class ManutencaoContainerModule {}
