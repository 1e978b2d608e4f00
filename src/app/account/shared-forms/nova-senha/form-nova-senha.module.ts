import { NgModule } from '@angular/core';
import { FormNovaSenhaComponent } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';

/** Unused: import the components themselves. */
@NgModule({ imports: [FormNovaSenhaComponent], exports: [FormNovaSenhaComponent] })
export class FormNovaSenhaModule {}
