/*
 * Asks for the current password and a captcha, and hands both to the parent through submit. It has
 * no button or output of its own, so the parent has to call submit and read the result. An error
 * found later, such as a refused password, comes back in through senhaAtualErrorMessage.
 */
import { Component, input, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { CampoCaptchaComponent } from '@app/account/shared-forms/captcha/campo-captcha.component';
import { texto } from '@app/core/shared/forms/controls';
import { FieldModule } from '@app/ui-kit/field/field.module';

@Component({
  selector: 'qor-form-senha-atual',
  imports: [CampoCaptchaComponent, FieldModule, ReactiveFormsModule],
  template: `
    @let password = formSenhaAtual.controls.password;
    <div class="campos" [formGroup]="formSenhaAtual">
      <qor-field
        iconDirection="right"
        [label]="passwordInputLabel()"
        [message]="senhaAtualErrorMessage() || 'Por favor, informe a senha atual.'"
        [error]="changes() !== undefined && password.touched && (password.invalid || senhaAtualErrorMessage() !== '')"
        [icon]="showPassword() ? 'visibility_off' : 'visibility_on'"
        [iconLabel]="showPassword() ? 'Ocultar senha' : 'Mostrar senha'"
        (iconClick)="showPassword.set(!showPassword())"
      >
        <input
          autocomplete="current-password"
          formControlName="password"
          [type]="showPassword() ? 'text' : 'password'"
        />
      </qor-field>
      <qor-campo-captcha [control]="formSenhaAtual.controls.recaptcha" />
    </div>
  `,
  styles: `
    .campos {
      display: flex;
      flex-direction: column;
      gap: 1.5rem;
    }
  `,
})
export class FormSenhaAtualComponent {
  readonly passwordInputLabel = input('SENHA*');
  /**
   * An empty text means no error from the parent, and the field then falls back to its own
   * message. Any other text marks the field as wrong even when it is filled in, once it has been
   * touched.
   */
  readonly senhaAtualErrorMessage = input('');

  protected readonly showPassword = signal(false);
  private readonly captcha = viewChild(CampoCaptchaComponent);

  protected readonly formSenhaAtual = new FormGroup({ password: texto(Validators.required), recaptcha: texto() });
  /**
   * The touched and invalid flags are not signals. Reading this one in the template makes the
   * error state update after each form event, and it is undefined until the first event.
   */
  protected readonly changes = toSignal(this.formSenhaAtual.events);

  /**
   * Returns the typed password, or shows the errors and returns null if a field is empty. Resets the captcha, because
   * the store accepts each captcha token only once.
   */
  submit(): { password: string; recaptcha: string } | null {
    this.formSenhaAtual.markAllAsTouched();
    if (this.formSenhaAtual.invalid) return null;
    // Copy the values before the reset, so that the result still holds the captcha token.
    const digitado = this.formSenhaAtual.getRawValue();
    this.captcha()?.reset();
    return digitado;
  }
}
