import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AlterarSenhaContainerComponent } from '@app/account/pages/alterar-senha/alterar-senha.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: AlterarSenhaContainerComponent }])] })
export class AlterarSenhaContainerModule {}
