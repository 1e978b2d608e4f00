import { NgModule } from '@angular/core';
import { ValidarCelularComponent } from '@app/account/shared-forms/codigo/validar-celular.component';

@NgModule({ imports: [ValidarCelularComponent], exports: [ValidarCelularComponent] })
export class ValidarCelularModule {}
