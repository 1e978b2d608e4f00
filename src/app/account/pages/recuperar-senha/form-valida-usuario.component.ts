import { Component, effect, inject, input, untracked, viewChild } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskPipe, provideNgxMask } from 'ngx-mask';
import { CampoCaptchaComponent } from '@app/account/shared-forms/captcha/campo-captcha.component';
import { NumeroOuEmail } from '@app/account/shared-forms/numero-ou-email';
import { type RecuperarSenhaRequest } from '@app/core/models/cliente';
import { texto } from '@app/core/shared/forms/controls';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';
import { semPais } from '@app/core/shared/forms/telefone.directive';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** Removes country code and punctuation, because the customer may paste a number from the phone's contacts. */
const semPontuacao = (telefone: string) => semPais(telefone).replace(/[()\s.-]/g, '');

/**
 * The first step of the password recovery: asks for CPF or CNPJ, and for the e-mail or telephone number that gets the
 * link for a new password.
 */
@Component({
  selector: 'qor-form-valida-usuario',
  imports: [CampoCaptchaComponent, FieldModule, MascaraDirective, ReactiveFormsModule],
  providers: [provideNgxMask(), NgxMaskPipe],
  template: `
    <div class="campos" [formGroup]="formGroup">
      <qor-field label="E-mail ou telefone*" [message]="messages.contato">
        <input
          class="fs-mask"
          type="text"
          autocapitalize="none"
          placeholder="E-mail ou telefone"
          formControlName="contato"
          (keyup)="handleUserKeyUp($event.target)"
          (change)="handleUserKeyUp()"
        />
      </qor-field>
      <qor-field label="CPF ou CNPJ*" [message]="messages.documento">
        <input
          class="fs-mask"
          type="text"
          inputmode="numeric"
          placeholder="CPF ou CNPJ"
          formControlName="documento"
          [qorMascara]="Masks.cpf + '||' + Masks.cnpj"
          [dropSpecialCharacters]="false"
        />
      </qor-field>
      <qor-campo-captcha [control]="formGroup.controls.captchaToken" />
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
export class FormValidaUsuarioComponent {
  private readonly mask = inject(NgxMaskPipe);

  /**
   * The form data with which the customer last requested a link for a new password. After "Voltar" the form is filled
   * in with this data.
   */
  readonly cliente = input<RecuperarSenhaRequest | null>();

  protected readonly Masks = Masks;
  private readonly captcha = viewChild(CampoCaptchaComponent);

  readonly formGroup = new FormGroup({
    contato: texto(Validators.required, Validators.pattern(ValidationPatterns.emailTelefoneCelular)),
    documento: texto(Validators.required, Validators.pattern(ValidationPatterns.cnpjCpf)),
    captchaToken: texto(),
  });
  protected readonly messages = {
    contato: {
      required: 'Por favor, informe Email, telefone fixo ou celular.',
      pattern: 'Formato de Email, telefone fixo ou celular inválido.',
    },
    documento: {
      required: 'Por favor, informe um Documento.',
      pattern: 'Formato de CPF ou CNPJ inválido.',
    },
  };

  private readonly telefoneOuEmail = new NumeroOuEmail((digitado) => {
    const digitos = semPontuacao(digitado);
    if (!/^\d+$/.test(digitos)) return null;
    return this.mask.transform(digitos, digitos.length > 10 ? Masks.celular : Masks.telefone);
  });

  constructor() {
    effect(() => {
      const { contato = '', documento = '' } = this.cliente() ?? {};
      untracked(() => {
        const mask = documento.length > 11 ? Masks.cnpj : Masks.cpf;
        this.formGroup.patchValue({ contato, documento: this.mask.transform(documento, mask) });
        this.handleUserKeyUp();
      });
    });
  }

  /** Adds the punctuation of a telephone number, as long as the customer types only digits. */
  protected handleUserKeyUp(campo?: EventTarget | null): void {
    this.telefoneOuEmail.atualizar(this.formGroup.controls.contato, campo);
  }

  /**
   * Returns the typed data, or shows the errors and returns null if the form is invalid. Resets the captcha, because
   * the store accepts each captcha token only once.
   */
  submit(): RecuperarSenhaRequest | null {
    this.handleUserKeyUp();
    this.formGroup.markAllAsTouched();
    if (this.formGroup.invalid) return null;
    const { contato, documento, captchaToken } = this.formGroup.getRawValue();
    this.captcha()?.reset();
    const digits = semPontuacao(contato);
    return {
      contato: /^\d+$/.test(digits) ? digits : contato,
      documento: documento.replace(/\D/g, ''),
      captchaToken,
    };
  }
}
