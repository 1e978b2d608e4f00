/*
 * Collects the password and three consent checkboxes and hands them to the parent as one Senha
 * value. The parent drives it through save(), which submits the nested password form, checks the
 * accepted terms, then checks the password, and emits confirmSenha if neither form is invalid. The
 * fechado input disables both forms, but save() still emits then, so a locked step can be passed
 * again.
 */
import { booleanAttribute, Component, effect, inject, input, output, viewChild } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormNovaSenhaComponent } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { type ClienteCadastro } from '@app/core/models/cliente';
import { DialogService } from '@app/core/overlays/dialog.service';
import { caixa } from '@app/core/shared/forms/controls';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';

export type Senha = Pick<
  ClienteCadastro,
  'password_new' | 'password_confirm' | 'recaptcha' | 'comunicacao_email' | 'comunicacao_sms' | 'termos_aceite'
>;

/** The third step of the sign-up: the password, and the terms that the customer accepts. */
@Component({
  selector: 'qor-cadastro-senha',
  imports: [CheckboxModule, FormNovaSenhaComponent, ReactiveFormsModule],
  template: `
    <qor-form-nova-senha passwordInputLabel="SENHA*" newPasswordInputLabel="CONFIRMAR SENHA*" />
    <div class="caixas" [formGroup]="formCheckBoxes">
      <qor-checkbox label="Desejo receber via e-mail os tablóides" formControlName="comunicacao_email" />
      <qor-checkbox label="Desejo receber via SMS as promoções" formControlName="comunicacao_sms" />
      <div class="linha">
        <qor-checkbox label="Li e aceito os" formControlName="termos_aceite" />
        <button type="button" class="link" (click)="openTermosDeUso.emit()">termos de uso</button>
      </div>
      <p>
        Por favor verifique a nossa
        <button type="button" class="link" (click)="openPoliticaDePrivacidade.emit()">Política de Privacidade</button>
      </p>
    </div>
  `,
  styles: `
    .caixas {
      display: flex;
      flex-direction: column;
      margin-top: 1.5rem;
      gap: 1rem;
    }

    .linha {
      display: flex;
      align-items: center;
      gap: 0.25rem;
    }

    .linha,
    p {
      font-size: 0.875rem;
    }

    .link {
      color: var(--qor-color-primary-default-main);
      text-decoration: underline;
    }
  `,
})
export class CadastroSenhaComponent {
  private readonly dialogService = inject(DialogService);

  /** True if the account has been created already. The fields are locked then, because changes wouldn't be saved. */
  readonly fechado = input(false, { transform: booleanAttribute });

  readonly confirmSenha = output<Senha>();
  readonly openTermosDeUso = output();
  readonly openPoliticaDePrivacidade = output();

  /**
   * The two communication choices may stay false. Only termos_aceite must be true, so an invalid
   * group means that the terms haven't been accepted.
   */
  protected readonly formCheckBoxes = new FormGroup({
    comunicacao_email: caixa(),
    comunicacao_sms: caixa(),
    termos_aceite: caixa(Validators.requiredTrue),
  });
  private readonly novaSenha = viewChild.required(FormNovaSenhaComponent);

  constructor() {
    effect(() => {
      if (!this.fechado()) return;
      this.novaSenha().formGroup.disable();
      this.formCheckBoxes.disable();
    });
  }

  /**
   * Submits the password form and marks the checkboxes as touched before either result is read. If
   * both forms are invalid, the dialog about the terms comes first and nothing is emitted.
   */
  save(): void {
    const { formGroup } = this.novaSenha();
    this.novaSenha().submit();
    this.formCheckBoxes.markAllAsTouched();
    if (this.formCheckBoxes.invalid) {
      this.dialogService
        .perguntar({
          title: 'Por favor, aceite os termos de uso!',
          subTitle: 'É necessário aceitar os termos de uso para finalizarmos o seu cadastro.',
          buttonConfirmText: 'Ok, entendi',
          disabled: true,
          showCloseButton: false,
        })
        .subscribe();
    } else if (!formGroup.invalid) {
      // The test is !invalid rather than valid because a disabled form is neither. With fechado
      // set, both groups have the status DISABLED, so control reaches this line, and getRawValue()
      // includes the values of disabled controls.
      this.confirmSenha.emit({ ...formGroup.getRawValue(), ...this.formCheckBoxes.getRawValue() });
    }
  }

  /**
   * The container calls this after it has passed a token on with the sign-up request, so that
   * another try doesn't reuse that token.
   */
  resetCaptcha(): void {
    this.novaSenha().resetCaptcha();
  }
}
