import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ExcluirContaComponent } from '@app/account/pages/excluir-conta/excluir-conta.component';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ExcluirContaComponent }])] })
export class ExcluirContaContainerModule {}
