/*
 * Leads through the recovery of a password in four steps. The parent owns the step number: this
 * component shows the form for it, and on "next" `nextStep` submits that form and emits its data,
 * after which the parent decides whether to move on. Each form exists only during its own step, so
 * data needed after a step back is kept here in `cliente`.
 */
import { booleanAttribute, Component, inject, input, output, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormValidaUsuarioComponent } from '@app/account/pages/recuperar-senha/form-valida-usuario.component';
import { ReenviarEmailComponent } from '@app/account/pages/recuperar-senha/reenviar-email.component';
import { FormNovaSenhaComponent, type NovaSenha } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type RecuperarSenhaRequest } from '@app/core/models/cliente';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { type StepperStep } from '@app/ui-kit/stepper/stepper-page.component';
import { StepperModule } from '@app/ui-kit/stepper/stepper.module';

@Component({
  selector: 'qor-forgot-password',
  imports: [
    FormNovaSenhaComponent,
    FormValidaUsuarioComponent,
    ReenviarEmailComponent,
    SalvandoDirective,
    ScreenTitleModule,
    StepperModule,
  ],
  template: `
    <qor-screen-title #bar title="Recuperar Senha" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <form autocomplete="off" (submit)="$event.preventDefault()">
      <qor-stepper-page
        [bar]="bar"
        title="Recuperar senha"
        [steppers]="steppers"
        [step]="step()"
        [disableBtnNext]="disableBtnNext()"
        [timeToFinal]="0"
        lastBtnLabel="Fazer login"
        [isDesktop]="isDesktop()"
        (goBack)="goBackStep.emit()"
        (goNext)="nextStep()"
        (goFinal)="goLogin.emit()"
      >
        @switch (step()) {
          @case (1) {
            <qor-form-valida-usuario [cliente]="cliente()" [qorSalvando]="disableBtnNext()" />
          }
          @case (2) {
            <qor-reenviar-email
              [contatoCliente]="contatoCliente()"
              [linkExpirado]="linkExpirado()"
              (resendMail)="resendMail.emit()"
            />
          }
          @case (3) {
            <qor-form-nova-senha [qorSalvando]="disableBtnNext()" />
          }
        }
      </qor-stepper-page>
    </form>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ForgotPasswordComponent {
  /**
   * Steps 1 to 3 each have content in the template. Step 4 has none and shows just what the
   * stepper itself displays.
   */
  readonly step = input(1);
  /**
   * Blocks the button and is also passed to the forms of steps 1 and 3 as their saving state.
   */
  readonly disableBtnNext = input(false, { transform: booleanAttribute });
  readonly linkExpirado = input(false, { transform: booleanAttribute });
  readonly contatoCliente = input('');

  readonly identificar = output<RecuperarSenhaRequest>();
  readonly redefinir = output<NovaSenha>();
  readonly goBackStep = output();
  readonly resendMail = output();
  readonly goLogin = output();

  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$, { initialValue: false });
  /**
   * The order must match the cases in the template: the first entry describes step 1, the last the
   * success in step 4.
   */
  protected readonly steppers: StepperStep[] = [
    {
      title: '<b>Digite seu CPF/CNPJ e e-mail/telefone</b>',
      subtitle: 'Informe seus dados para prosseguirmos com a alteração da senha.',
    },
    {
      title: '<b>Verifique o link recebido via e-mail</b>',
      subtitle: 'Acesse seu e-mail para prosseguir com a recuperação da senha.',
    },
    {
      title: '<b>Crie uma nova senha de acesso</b>',
      subtitle: 'Crie uma nova senha para acessar sua conta.',
    },
    {
      title: '<b>Senha alterada com sucesso</b>',
      subtitle: 'Sua nova senha de acesso foi criada com sucesso.',
    },
  ];
  /** The form data with which the customer last requested a link for a new password. */
  protected readonly cliente = signal<RecuperarSenhaRequest | null>(null);
  /**
   * Undefined outside step 1, as `novaSenha` is outside step 3. `nextStep` relies on this to find
   * out which form is open.
   */
  private readonly usuario = viewChild(FormValidaUsuarioComponent);
  private readonly novaSenha = viewChild(FormNovaSenhaComponent);

  protected nextStep(): void {
    // Undefined if another step is open, null if the form has errors. Either way nothing is
    // requested.
    const pedido = this.usuario()?.submit();
    if (pedido) {
      // Stored before the event, because the form disappears when the parent moves on. After a
      // step back, the new form gets its contact and document from here.
      this.cliente.set(pedido);
      this.identificar.emit(pedido);
    }
    const nova = this.novaSenha();
    nova?.submit();
    // Also ends the method in steps 1 and 2, where `nova` is undefined. `submit()` comes first, so
    // that pressing the button on an invalid form still has an effect there.
    if (!nova?.formGroup.valid) return;
    this.redefinir.emit(nova.formGroup.getRawValue());
    // Comes after the values have been read and emitted, so that the request still carries the
    // captcha token. A further attempt then needs a new one. The form of step 1 resets its captcha
    // in its own `submit()`.
    nova.resetCaptcha();
  }
}
