/*
 * Passes one array to `imports` and `exports`, because Angular lets a module export a standalone
 * component if it also imports it.
 */
import { NgModule } from '@angular/core';
import { FormPessoaFisicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-fisica.component';
import { FormPessoaJuridicaComponent } from '@app/account/shared-forms/pessoa/form-pessoa-juridica.component';

const forms = [FormPessoaFisicaComponent, FormPessoaJuridicaComponent];

@NgModule({ imports: forms, exports: forms })
export class FormPessoaModule {}
