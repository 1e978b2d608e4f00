/*
 * Maps the empty path to the login container and default-exports the module, so that a lazy route
 * can import it.
 */
import { NgModule } from '@angular/core';
import { LoginContainerComponent } from '@app/account/pages/login/login.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: LoginContainerComponent }])] })
export default class LoginContainerModule {}
