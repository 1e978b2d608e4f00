import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ValidarNumeroCelularContainerComponent } from '@app/account/pages/validar-numero-celular/validar-numero-celular.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ValidarNumeroCelularContainerComponent }])] })
export class ValidarNumeroCelularContainerModule {}
