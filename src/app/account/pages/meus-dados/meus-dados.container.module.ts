import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { MeusDadosContainerComponent } from '@app/account/pages/meus-dados/meus-dados.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: MeusDadosContainerComponent }])] })
export class MeusDadosContainerModule {}
