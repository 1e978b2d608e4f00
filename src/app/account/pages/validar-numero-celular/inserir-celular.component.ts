/*
 * Collects a mobile number, and a CPF if the parent leaves that field enabled, and emits them as
 * plain digits. The fields hold masked text: one effect fills them from `clienteValidacao`, and
 * `confirmar` strips the mask again after the validation. A second effect switches the CPF field
 * on or off, which also decides whether the CPF is validated and emitted. Requesting the SMS code
 * is left to the parent.
 */
import { booleanAttribute, Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskPipe, provideNgxMask } from 'ngx-mask';
import { type ClienteValidacao } from '@app/account/shared-forms/codigo/validar-celular.component';
import { TipoValidacaoCelular } from '@app/core/models/tabelas/tipo-validacao-celular';
import { texto } from '@app/core/shared/forms/controls';
import { FormValidators } from '@app/core/shared/forms/form-validators';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';
import { TelefoneDirective } from '@app/core/shared/forms/telefone.directive';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * Not each type needs an entry: without one, the template shows an empty title and no paragraphs.
 */
const TEXTOS: Partial<Record<TipoValidacaoCelular, { title: string; texts: string[] }>> = {
  [TipoValidacaoCelular.LOGIN]: {
    title: 'Entrar com Número de Celular',
    texts: ['Por favor, informe o seu CPF e número do seu celular no campo abaixo para continuar:'],
  },
  [TipoValidacaoCelular.NUMEROCOMEDICAO]: {
    title: 'Validar Número de Celular',
    texts: [
      'Você precisa validar seu número de telefone cadastrado antes de entrar no aplicativo.',
      'Por favor, confirme ou edite o número de celular previamente cadastrado no campo abaixo para continuar:',
    ],
  },
  [TipoValidacaoCelular.COMPLETARCADASTRO]: {
    title: 'Cadastro e Validação de Celular',
    texts: [
      'Você precisa cadastrar um número de telefone e validá-lo antes de entrar no aplicativo.',
      'Por favor, digite o número de celular no campo abaixo para continuar:',
    ],
  },
};

/** Asks for the mobile number that gets the SMS code. For a login, also asks for the CPF. */
@Component({
  selector: 'qor-inserir-celular',
  imports: [ButtonsModule, FieldModule, MascaraDirective, ReactiveFormsModule, ScreenTitleModule, TelefoneDirective],
  providers: [provideNgxMask(), NgxMaskPipe],
  template: `
    <qor-screen-title #bar customActions [title]="textos()?.title ?? ''">
      <qor-button-icon-rounded type="outline" aria-label="Voltar" (btnClick)="goBack.emit()">
        <i class="icon-arrow_back qor-color-secondary" aria-hidden="true"></i>
      </qor-button-icon-rounded>
    </qor-screen-title>
    <form autocomplete="off" [formGroup]="form" (submit)="$event.preventDefault()">
      <qor-wide-title [bar]="bar" />
      @for (text of textos()?.texts; track text) {
        <p>{{ text }}</p>
      }
      @if (!disableDocumento()) {
        <label for="documento">CPF</label>
        <qor-field [message]="messages.documento">
          <input
            id="documento"
            class="fs-mask"
            type="text"
            inputmode="numeric"
            placeholder="Informe o seu CPF"
            formControlName="documento"
            [qorMascara]="Masks.cpf"
            [dropSpecialCharacters]="false"
          />
        </qor-field>
      }
      <label for="telefone_celular">Número de Celular</label>
      <qor-field [message]="messages.telefone_celular">
        <input
          id="telefone_celular"
          class="fs-mask"
          type="text"
          inputmode="numeric"
          placeholder="Informe o número de celular"
          formControlName="telefone_celular"
          [qorTelefone]="Masks.celular"
          [dropSpecialCharacters]="false"
        />
      </qor-field>
      <qor-button size="medium" [disabled]="loading()" (btnClick)="confirmar()">Confirmar</qor-button>
    </form>
  `,
  styles: `
    :host {
      display: block;
    }

    form {
      display: flex;
      max-width: 30rem;
      flex-direction: column;
      margin: 0 auto;
      padding: 1.5rem 0.938rem;
      gap: 0.75rem;
    }

    p {
      color: var(--qor-color-secondary-default-main);
    }

    /* Space for the error message. */
    qor-field + * {
      margin-top: 0.75rem;
    }
  `,
})
export class InserirCelularComponent {
  /**
   * The pipe is called from the class and not from the template, so it has to be listed in
   * `providers` to be injectable.
   */
  private readonly mask = inject(NgxMaskPipe);

  /**
   * The values to start with. The parent may set them late or replace them, and null or undefined
   * counts as two empty texts.
   */
  readonly clienteValidacao = input<ClienteValidacao | null>();
  readonly tipoValidacao = input<TipoValidacaoCelular>(TipoValidacaoCelular.NUMEROCOMEDICAO);
  readonly loading = input(false, { transform: booleanAttribute });
  readonly disableDocumento = input(false, { transform: booleanAttribute });

  readonly confirm = output<ClienteValidacao>();
  readonly goBack = output();

  protected readonly Masks = Masks;
  protected readonly textos = computed(() => TEXTOS[this.tipoValidacao()]);
  /**
   * The outer keys are the names of the form controls, and the inner keys the names of validation
   * errors, such as `required` and `pattern` from Angular's validators. A new validator needs its
   * message here under the name of its error.
   */
  protected readonly messages = {
    telefone_celular: {
      required: 'Por favor, informe o número de celular.',
      pattern: 'Formato de celular inválido.',
    },
    documento: {
      required: 'Por favor, informe um CPF válido.',
      pattern: 'Formato de CPF inválido.',
      invalidCpf: 'CPF inválido',
    },
  };
  /**
   * Angular leaves a disabled control out of the validation of its group. The form can therefore
   * be valid with an empty `documento`, as long as that control is disabled.
   */
  protected readonly form = new FormGroup({
    telefone_celular: texto(Validators.required, Validators.pattern(ValidationPatterns.celular)),
    documento: texto(Validators.required, Validators.pattern(ValidationPatterns.cpf), FormValidators.cpf),
  });

  constructor() {
    effect(() => {
      // Read outside `untracked`, so that the effect runs again for each new record. The code
      // inside `untracked` adds no further dependencies.
      const { telefone_celular = '', documento = '' } = this.clienteValidacao() ?? {};
      const campos = this.form.controls;
      untracked(() => {
        // The customer's record may arrive while the customer is typing: keep the typed text.
        if (!campos.telefone_celular.dirty) {
          campos.telefone_celular.setValue(this.mask.transform(telefone_celular, Masks.celular));
        }
        // Each field is checked on its own: a customer who has typed only the number still gets
        // the CPF of the record. `setValue` doesn't itself mark a control as dirty, so a later
        // record can replace an earlier one.
        if (!campos.documento.dirty) campos.documento.setValue(this.mask.transform(documento, Masks.cpf));
      });
    });
    // An effect, because the input has no value from the parent yet when the constructor runs, and
    // may change later.
    effect(() => {
      const { documento } = this.form.controls;
      if (this.disableDocumento()) documento.disable();
      else documento.enable();
    });
  }

  protected confirmar(): void {
    // Also marks the fields that the customer has never entered, so that a press on an empty form
    // doesn't leave them looking untouched to the code that shows the errors.
    this.form.markAllAsTouched();
    if (this.form.invalid) return;
    // `value` leaves out disabled controls, so `documento` is undefined here while its field is
    // disabled.
    const { telefone_celular, documento } = this.form.value;
    // Spreading `false` adds nothing, so that without a CPF the emitted object has no `documento`
    // key at all, instead of an empty one.
    this.confirm.emit({
      telefone_celular: digitos(telefone_celular),
      ...(documento !== undefined && { documento: digitos(documento) }),
    });
  }
}

/**
 * Removes everything but digits: `111.222.333-44` becomes `11122233344`. The default covers
 * undefined, which the type of the form's value allows for each control.
 */
const digitos = (text = '') => text.replace(/\D/g, '');
