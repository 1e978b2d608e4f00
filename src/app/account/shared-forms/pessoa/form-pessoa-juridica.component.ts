/*
 * Builds a reactive form of four text fields for a company and draws it with an inline template. A
 * page first passes the customer to `setValue`, later calls `submit` to reveal the errors, and
 * takes the result from the public `formGroup`. For an existing account an effect disables two of
 * the controls, which changes both what is validated and what `formGroup.value` contains.
 */
import { booleanAttribute, Component, effect, input } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { provideNgxMask } from 'ngx-mask';
import { type Cliente } from '@app/core/models/cliente';
import { texto } from '@app/core/shared/forms/controls';
import { FormValidators } from '@app/core/shared/forms/form-validators';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** The fields for a company's data. The data of its contact person is in `FormPessoaFisicaComponent`. */
@Component({
  selector: 'qor-form-pessoa-juridica',
  imports: [FieldModule, MascaraDirective, ReactiveFormsModule],
  providers: [provideNgxMask()],
  template: `
    <div class="campos" [formGroup]="formGroup">
      <qor-field label="RAZÃO SOCIAL*" [message]="messages">
        <input type="text" formControlName="razao_social" />
      </qor-field>
      <qor-field label="NOME FANTASIA*" [message]="messages">
        <input type="text" formControlName="nome_fantasia" />
      </qor-field>
      <qor-field label="CNPJ*" [message]="messages">
        <input
          class="fs-mask"
          type="text"
          inputmode="numeric"
          formControlName="cnpj"
          [qorMascara]="Masks.cnpj"
          [dropSpecialCharacters]="false"
        />
      </qor-field>
      <qor-field label="INSCRIÇÃO ESTADUAL">
        <input type="text" formControlName="inscricao_estadual" />
      </qor-field>
    </div>
  `,
  styleUrl: './form-pessoa.scss',
})
export class FormPessoaJuridicaComponent {
  /** True for an existing account. Only `razao_social` and `nome_fantasia` can be changed then. */
  readonly isEdit = input(false, { transform: booleanAttribute });

  readonly formGroup = new FormGroup({
    razao_social: texto(Validators.required),
    nome_fantasia: texto(Validators.required),
    cnpj: texto(FormValidators.cnpj, Validators.required),
    inscricao_estadual: texto(),
  });

  protected readonly Masks = Masks;
  protected readonly messages = { invalidCnpj: 'CNPJ inválido', required: 'Campo obrigatório' };

  constructor() {
    // The input still has its default in the constructor, so it is read in an effect, which runs
    // once the input is set.
    effect(() => {
      if (!this.isEdit()) return;
      // Angular leaves disabled controls out of validation and out of `formGroup.value`. Read them
      // with `getRawValue()` if they are needed.
      this.formGroup.controls.cnpj.disable();
      this.formGroup.controls.inscricao_estadual.disable();
    });
  }

  setValue({ razao_social, nome_fantasia, cnpj_formatado, inscricao_estadual }: Cliente): void {
    // `patchValue` also writes to disabled controls, so it doesn't matter whether the effect has
    // run before. A missing value becomes an empty string, which makes the required fields
    // invalid.
    this.formGroup.patchValue({
      razao_social: razao_social ?? '',
      nome_fantasia: nome_fantasia ?? '',
      cnpj: cnpj_formatado ?? '',
      inscricao_estadual: inscricao_estadual ?? '',
    });
  }

  /** Only shows the errors. The page around this form sends the request. */
  submit(): void {
    this.formGroup.markAllAsTouched();
  }
}
