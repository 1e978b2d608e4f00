import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { LoginContainerComponent } from '@app/account/pages/login/login.container';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: LoginContainerComponent }])] })
export class LoginContainerModule {}
