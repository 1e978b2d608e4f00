import { NgModule } from '@angular/core';
import { FormNovaSenhaComponent } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';

@NgModule({ imports: [FormNovaSenhaComponent], exports: [FormNovaSenhaComponent] })
export class FormNovaSenhaModule {}
