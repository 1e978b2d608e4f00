import { booleanAttribute, Component, effect, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { Router } from '@angular/router';
import { pick } from 'es-toolkit';
import { provideNgxMask } from 'ngx-mask';
import { type Cliente } from '@app/core/models/cliente';
import { GeneroOptions } from '@app/core/models/tabelas/genero-options';
import { caixa, texto } from '@app/core/shared/forms/controls';
import { FormValidators } from '@app/core/shared/forms/form-validators';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';
import { TelefoneDirective } from '@app/core/shared/forms/telefone.directive';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectModule } from '@app/ui-kit/select/select.module';

const digitos = (texto?: string | null) => texto?.replace(/\D/g, '') ?? '';

/**
 * The fields for a person's data. The page around this form calls `submit` to show the errors, and reads `formGroup`.
 */
@Component({
  selector: 'qor-form-pessoa-fisica',
  imports: [CheckboxModule, FieldModule, MascaraDirective, ReactiveFormsModule, SelectModule, TelefoneDirective],
  providers: [provideNgxMask()],
  templateUrl: './form-pessoa-fisica.component.html',
  styleUrl: './form-pessoa.scss',
})
export class FormPessoaFisicaComponent {
  private readonly router = inject(Router);

  /** True for an existing account. The form then also has checkboxes for advertising and for the terms of use. */
  readonly isEdit = input(false, { transform: booleanAttribute });
  readonly exibeSexo = input(false, { transform: booleanAttribute });
  /** True while an app store reviews the app. CPF, birth date and sex may stay empty then. */
  readonly emRevisao = input(false, { transform: booleanAttribute });

  /** The customer's address in the store. It may be older than the rule for addresses, and must not block a change. */
  private emailCadastrado = '';
  /** The digits of a mobile number that the store has as landline. It must not block a change, either. */
  private celularComoFixo = '';

  readonly formGroup = new FormGroup({
    nome: texto(Validators.required),
    sobrenome: texto(Validators.required),
    sexo: new FormControl('N', { nonNullable: true, validators: [Validators.required] }),
    cpf: texto(FormValidators.cpf, Validators.required),
    data_nascimento: texto(FormValidators.date, Validators.required),
    email: texto(Validators.required, (control) =>
      control.value === this.emailCadastrado ? null : FormValidators.email(control),
    ),
    telefone_celular: texto(Validators.required, Validators.pattern(ValidationPatterns.celular)),
    telefone_fixo: texto((control) =>
      this.celularComoFixo && digitos(control.value) === this.celularComoFixo
        ? null
        : Validators.pattern(ValidationPatterns.telefone)(control),
    ),
    comunicacao_email: caixa(),
    comunicacao_sms: caixa(),
    termos_aceite: caixa(),
  });

  protected readonly Masks = Masks;
  protected readonly generos = GeneroOptions;
  protected readonly messages = {
    obrigatorio: { required: 'Campo obrigatório' },
    cpf: { invalidCpf: 'CPF inválido', required: 'Campo obrigatório' },
    data_nascimento: { invalidDate: 'Data de nascimento inválida', required: 'Campo obrigatório' },
    email: { email: 'Email inválido', required: 'Campo obrigatório' },
    telefone_celular: { pattern: 'Celular inválido', required: 'Campo obrigatório' },
    telefone_fixo: { pattern: 'Telefone inválido' },
  };
  /** Read in the template, so that each change of the form redraws the template. */
  protected readonly changes = toSignal(this.formGroup.events);

  constructor() {
    effect(() => {
      const { cpf, data_nascimento, sexo } = this.formGroup.controls;
      for (const control of [cpf, data_nascimento, sexo]) {
        if (this.emRevisao()) control.removeValidators(Validators.required);
        else control.addValidators(Validators.required);
        control.updateValueAndValidity();
      }
    });
    effect(() => {
      const { termos_aceite } = this.formGroup.controls;
      if (this.isEdit()) termos_aceite.addValidators(Validators.requiredTrue);
      else termos_aceite.removeValidators(Validators.requiredTrue);
      termos_aceite.updateValueAndValidity();
    });
  }

  /**
   * Fills in the customer's data. Locks CPF, birth date and sex if the store has them already, because they can't be
   * changed. The values of locked fields aren't sent.
   */
  setValue(cliente: Cliente): void {
    const { controls } = this.formGroup;
    this.emailCadastrado = cliente.email ?? '';
    const fixo = digitos(cliente.telefone_fixo_formatado);
    this.celularComoFixo = fixo.length === 11 ? fixo : '';
    const conhecidos = pick(cliente, Object.keys(controls) as (keyof Cliente)[]) as Record<string, unknown>;
    this.formGroup.patchValue({
      ...conhecidos,
      sexo: cliente.sexo || 'N',
      cpf: cliente.cpf_formatado ?? '',
      data_nascimento: cliente.data_nascimento_formatada ?? '',
      telefone_celular: cliente.telefone_celular_formatado ?? '',
      telefone_fixo: cliente.telefone_fixo_formatado ?? '',
    });
    // The store sends "00/00/0000" for an unknown date.
    if (controls.data_nascimento.invalid) controls.data_nascimento.setValue('');
    if (controls.data_nascimento.value) controls.data_nascimento.disable();
    if (controls.cpf.value) controls.cpf.disable();
    if (cliente.sexo) controls.sexo.disable();
  }

  submit(): void {
    this.formGroup.markAllAsTouched();
  }

  /** The link is inside the label of a checkbox: a press on the link must not tick the checkbox. */
  protected handleOpenTermosClick(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    void this.router.navigateByUrl('/termos-uso?page=completar');
  }
}
