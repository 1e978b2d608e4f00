/*
 * Walks the customer through a password change in three steps: the current password, the new one
 * and a success message. The step number comes from the parent and is never changed here, so the
 * page moves on only when the parent answers a confirm output with a new step. The stepper's next
 * action calls nextStep, which submits the form of the current step and emits its values.
 */
import { booleanAttribute, Component, inject, input, output, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormSenhaAtualComponent } from '@app/account/pages/alterar-senha/form-senha-atual.component';
import { FormNovaSenhaComponent, type NovaSenha } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { type StepperStep } from '@app/ui-kit/stepper/stepper-page.component';
import { StepperModule } from '@app/ui-kit/stepper/stepper.module';

@Component({
  selector: 'qor-alterar-senha',
  imports: [
    ButtonsModule,
    FormNovaSenhaComponent,
    FormSenhaAtualComponent,
    SalvandoDirective,
    ScreenTitleModule,
    StepperModule,
  ],
  template: `
    <qor-screen-title
      #bar
      title="Alterar Senha"
      leftIcon="icon-arrow_back"
      leftIconColor="secondary"
      [customActions]="step() === 3"
    >
      @if (step() === 3) {
        <qor-button-icon-rounded data-step-back type="outline" aria-label="Fechar" (btnClick)="goBack.emit()">
          <i class="icon-close qor-color-secondary" aria-hidden="true"></i>
        </qor-button-icon-rounded>
      }
    </qor-screen-title>
    <form autocomplete="off" (submit)="$event.preventDefault()">
      <qor-stepper-page
        [bar]="bar"
        title="Alterar senha"
        [steppers]="steppers"
        [step]="step()"
        [disableBtnNext]="disableBtnNext()"
        [isDesktop]="isDesktop()"
        (goBack)="goBackStep.emit()"
        (goNext)="nextStep()"
        (goFinal)="goBack.emit()"
      >
        <!-- Hidden, not removed, so that the typed password is still there after "Voltar". -->
        <qor-form-senha-atual
          [hidden]="step() !== 1"
          [senhaAtualErrorMessage]="senhaAtualInvalida() ? 'Senha atual incorreta' : ''"
        />
        @if (step() === 2) {
          <qor-form-nova-senha passwordInputLabel="NOVA SENHA*" [qorSalvando]="disableBtnNext()" />
        }
      </qor-stepper-page>
    </form>
  `,
})
export class AlterarSenhaComponent {
  /**
   * Counts from 1: step 1 shows the current password form, step 2 the new password form, and step
   * 3 adds the close button to the title bar instead.
   */
  readonly step = input(1);
  readonly senhaAtualInvalida = input(false, { transform: booleanAttribute });
  readonly disableBtnNext = input(false, { transform: booleanAttribute });

  readonly goBack = output();
  readonly goBackStep = output();
  readonly confirmSenhaAtual = output<{ password: string; recaptcha: string }>();
  readonly confirmSenhaNova = output<NovaSenha>();

  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$, { initialValue: false });
  protected readonly steppers: StepperStep[] = [
    {
      title: 'Validar <strong>senha atual.</strong>',
      subtitle: 'Para realizar a alteração da senha, precisamos validar a sua senha atual.',
      nextBtnLabel: 'Validar Senha',
    },
    {
      title: 'Crie uma <strong>nova senha!</strong>',
      subtitle: 'Agora é só você criar uma nova senha para acessar a sua conta.',
      nextBtnLabel: 'Confirmar',
    },
    {
      title: 'Senha alterada com sucesso!',
      subtitle: 'Sua senha foi alterada com sucesso. Utilize-a para fazer login no aplicativo e no site.',
    },
  ];
  /**
   * Can be required because this form is only hidden outside step 1. The new password form is
   * created for step 2 alone, so its query is undefined in steps 1 and 3.
   */
  private readonly senhaAtual = viewChild.required(FormSenhaAtualComponent);
  private readonly novaSenha = viewChild(FormNovaSenhaComponent);

  protected nextStep(): void {
    // Without the step check, the hidden form would be submitted and emitted again in step 2. The
    // result is false outside step 1 and null for an invalid form, and neither is emitted.
    const atual = this.step() === 1 && this.senhaAtual().submit();
    if (atual) this.confirmSenhaAtual.emit(atual);

    const nova = this.novaSenha();
    nova?.submit();
    // Also ends the call in steps 1 and 3, where nova is undefined.
    if (!nova?.formGroup.valid) return;
    this.confirmSenhaNova.emit(nova.formGroup.getRawValue());
    // Comes after the emit, so that the values are read before the captcha is reset.
    nova.resetCaptcha();
  }
}
