import { booleanAttribute, Component, computed, input, type OnInit, signal, viewChild } from '@angular/core';
import { type AbstractControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { CampoCaptchaComponent } from '@app/account/shared-forms/captcha/campo-captcha.component';
import { texto } from '@app/core/shared/forms/controls';
import { FormValidators } from '@app/core/shared/forms/form-validators';
import { FieldModule } from '@app/ui-kit/field/field.module';

export interface NovaSenha {
  password_new: string;
  password_confirm: string;
  recaptcha: string;
}

/** Validates the whole form group, because a change of either field may make the two passwords equal. */
const senhasIguais = (form: AbstractControl) => {
  const [nova, confirmacao] = [form.get('password_new'), form.get('password_confirm')];
  if (nova?.value !== confirmacao?.value) confirmacao?.setErrors({ notSame: true });
  else if (confirmacao?.hasError('notSame')) confirmacao.updateValueAndValidity({ onlySelf: true });
  return null;
};

/**
 * The fields for a new password. The page around this form calls `submit` to show the errors, and reads `formGroup`.
 */
@Component({
  selector: 'qor-form-nova-senha',
  imports: [CampoCaptchaComponent, FieldModule, ReactiveFormsModule],
  templateUrl: './form-nova-senha.component.html',
  styles: `
    .campos {
      display: flex;
      flex-direction: column;
      gap: 1.5rem;
    }
  `,
})
export class FormNovaSenhaComponent implements OnInit {
  readonly passwordInputLabel = input('Nova senha*');
  readonly newPasswordInputLabel = input('Confirmar nova senha*');
  readonly minLength = input(6);
  /**
   * A longer password is refused with a message. If the field cut it off, the customer would not notice, and the next
   * login would fail. Only fields for a numeric password stop at this length.
   */
  readonly maxLength = input(20);
  readonly onlyNumbers = input(false, { transform: booleanAttribute });

  readonly formGroup = new FormGroup(
    {
      password_new: texto(Validators.required),
      password_confirm: texto(Validators.required),
      recaptcha: texto(),
    },
    { validators: senhasIguais },
  );

  protected readonly showPassword = signal(false);
  protected readonly showConfirmPassword = signal(false);
  protected readonly messages = computed(() => ({
    password_new: {
      required: 'Por favor, informe a senha.',
      minlength: 'Informe pelo menos 6 caracteres.',
      maxlength: `Informe no máximo ${this.maxLength()} caracteres.`,
      invalidNumber: 'A senha deve ter apenas números.',
    },
    password_confirm: {
      required: 'Por favor, informe novamente a senha.',
      notSame: 'As senhas devem ser iguais.',
    },
  }));
  private readonly captcha = viewChild(CampoCaptchaComponent);

  ngOnInit(): void {
    const { password_new, password_confirm } = this.formGroup.controls;
    const tamanho = Validators.minLength(this.minLength());
    password_new.addValidators([tamanho, Validators.maxLength(this.maxLength())]);
    if (this.onlyNumbers()) password_new.addValidators(FormValidators.numeric);
    password_confirm.addValidators(tamanho);
    for (const control of [password_new, password_confirm]) control.updateValueAndValidity();
  }

  submit(): void {
    this.formGroup.markAllAsTouched();
  }

  /** Must be called after each request, because the store accepts a captcha token only once. */
  resetCaptcha(): void {
    this.captcha()?.reset();
  }
}
