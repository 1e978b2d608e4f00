/*
 * Takes a user name, which may be an e-mail, CPF or CNPJ, and a password, and emits them with the
 * captcha token as a LoginEvent. The form can be filled by typing or by the credenciais input.
 * While the customer types, a number gets its punctuation; handleLoginClick() removes it again
 * before emitting. The container performs the login, reports progress through loading and can
 * empty the form with limpar().
 */
import { booleanAttribute, Component, effect, inject, input, output, signal, viewChild } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskPipe, provideNgxMask } from 'ngx-mask';
import { CampoCaptchaComponent } from '@app/account/shared-forms/captcha/campo-captcha.component';
import { NumeroOuEmail } from '@app/account/shared-forms/numero-ou-email';
import { texto } from '@app/core/shared/forms/controls';
import { Masks } from '@app/core/shared/forms/masks';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { LoginEvent } from '@app/core/shared/login.event';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-login',
  imports: [ButtonsModule, CampoCaptchaComponent, FieldModule, ReactiveFormsModule, ScreenTitleModule],
  providers: [provideNgxMask(), NgxMaskPipe],
  templateUrl: './login.component.html',
  styleUrl: './login.component.scss',
})
export class LoginComponent {
  readonly loading = input(false, { transform: booleanAttribute });
  readonly loginAlternativo = input(false, { transform: booleanAttribute });
  /** The user name and password that the device has stored for a login by fingerprint or face. */
  readonly credenciais = input<{ username: string; password: string } | null>(null);

  readonly login = output<LoginEvent>();
  readonly validarCepClick = output();
  readonly redefinirSenhaClick = output();
  readonly loginNumeroCelular = output();

  private readonly captcha = viewChild.required(CampoCaptchaComponent);
  /** Used instead of the mask directive, because the user name may also be an e-mail. */
  private readonly mask = inject(NgxMaskPipe);

  protected readonly loginForm = new FormGroup({
    username: texto(Validators.required, Validators.pattern(ValidationPatterns.emailCpfCnpj)),
    password: texto(Validators.required),
    recaptcha: texto(),
  });
  protected readonly messages = {
    username: {
      required: 'Por favor, informe EMAIL, CPF ou CNPJ',
      pattern: 'Formato de EMAIL, CPF ou CNPJ inválido',
    },
    password: { required: 'Por favor, informe a senha' },
  };
  protected readonly validated = signal(false);
  protected readonly showPassword = signal(false);
  /**
   * Formats what was typed, or returns null if it isn't a number to punctuate.
   */
  private readonly documentoOuEmail = new NumeroOuEmail((digitado) => {
    // Drops spaces, dots, slashes and dashes, so text that already has punctuation can be
    // formatted again. "123.4" becomes "1234" and goes on; "12" is too short, and anything with a
    // letter or @ fails the test, so both give null.
    const digitos = digitado.replace(/[\s./\p{Dash}]/gu, '');
    if (!/^\d{3,}$/.test(digitos)) return null;
    // Up to 11 digits count as a CPF. The twelfth digit switches the text to the CNPJ mask.
    return this.mask.transform(digitos, digitos.length <= 11 ? Masks.cpf : Masks.cnpj);
  });

  constructor() {
    // Copies the stored credentials into the form whenever the input changes. With null, both
    // fields become empty strings. The captcha token isn't part of the patch and keeps its value.
    effect(() => {
      const { username = '', password = '' } = this.credenciais() ?? {};
      this.loginForm.patchValue({ username, password });
    });
  }

  limpar(): void {
    this.loginForm.reset();
    this.captcha().reset();
    this.validated.set(false);
    this.showPassword.set(false);
  }

  /** Adds the punctuation of a CPF or CNPJ, as long as the customer types only digits. */
  protected handleUserKeyUp(campo?: EventTarget | null): void {
    this.documentoOuEmail.atualizar(this.loginForm.controls.username, campo);
  }

  protected handleLoginClick(): void {
    if (this.loading()) return;
    // Formats once more before the validity is read, because stored credentials enter the form
    // without a key press. There's no event here, so no field is passed.
    this.handleUserKeyUp();
    this.validated.set(true);
    this.loginForm.controls.recaptcha.markAsTouched();
    if (this.loginForm.invalid) return;
    const { username, password, recaptcha } = this.loginForm.getRawValue();
    // An e-mail is sent as typed. Anything else has passed the pattern for CPF or CNPJ and is
    // reduced to its digits: "000.000.000-00" becomes "00000000000".
    const usuario = username.includes('@') ? username : username.replace(/\D/g, '');
    this.login.emit(new LoginEvent(usuario, password, recaptcha));
    this.captcha().reset(); // the store accepts each captcha token only once
  }
}
