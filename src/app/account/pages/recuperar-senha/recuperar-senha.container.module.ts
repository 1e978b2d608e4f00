import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { RecuperarSenhaContainerComponent } from '@app/account/pages/recuperar-senha/recuperar-senha.container';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: RecuperarSenhaContainerComponent },
      { path: ':chave', component: RecuperarSenhaContainerComponent },
    ]),
  ],
})
export class RecuperarSenhaContainerModule {}
