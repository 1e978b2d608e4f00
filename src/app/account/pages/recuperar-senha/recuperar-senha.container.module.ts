/*
 * Maps the empty path and a path with a `chave` to the same component, which checks a key only if
 * the path has one.
 */
import { NgModule } from '@angular/core';
import { RecuperarSenhaContainerComponent } from '@app/account/pages/recuperar-senha/recuperar-senha.container';
import { RouterModule } from '@app/core/shared/router.module';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: RecuperarSenhaContainerComponent },
      { path: ':chave', component: RecuperarSenhaContainerComponent },
    ]),
  ],
})
export default class RecuperarSenhaContainerModule {}
