import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { PerfilContainerComponent } from '@app/account/pages/perfil/perfil.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: PerfilContainerComponent }])] })
export class PerfilContainerModule {}
