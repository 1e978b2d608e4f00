/*
 * Maps the empty path to the page that validates a mobile number. The `tipo-validacao` parameter
 * can therefore come only from a route above.
 */
import { NgModule } from '@angular/core';
import { ValidarNumeroCelularContainerComponent } from '@app/account/pages/validar-numero-celular/validar-numero-celular.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ValidarNumeroCelularContainerComponent }])] })
export default class ValidarNumeroCelularContainerModule {}
