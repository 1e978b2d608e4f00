import { NgModule } from '@angular/core';
import { ValidarCelularComponent } from '@app/account/shared-forms/codigo/validar-celular.component';

/** Unused: import the components themselves. */
@NgModule({ imports: [ValidarCelularComponent], exports: [ValidarCelularComponent] })
export class ValidarCelularModule {}
