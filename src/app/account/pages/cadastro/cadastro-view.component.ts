/*
 * Shows the sign-up as numbered steps and turns the customer's actions into outputs for the
 * container. The container owns the step number: nextStep() only asks the form of the current step
 * to submit, and the page moves on when the container changes the step input. The address form
 * belongs to this class through its base directive, while the profile and password steps keep
 * their own forms and emit when their save() succeeds.
 */
import { booleanAttribute, Component, inject, input, output, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CadastroPerfilComponent, type Perfil } from '@app/account/pages/cadastro/cadastro-perfil.component';
import { CadastroSenhaComponent, type Senha } from '@app/account/pages/cadastro/cadastro-senha.component';
import {
  type ClienteValidacao,
  ValidarCelularComponent,
} from '@app/account/shared-forms/codigo/validar-celular.component';
import { FormEnderecoBaseDirective } from '@app/cart-delivery/form-endereco/form-endereco-base.directive';
import { FormEnderecoComponent } from '@app/cart-delivery/form-endereco/form-endereco.component';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Cliente } from '@app/core/models/cliente';
import { type CamposEndereco } from '@app/core/models/endereco';
import { TipoValidacaoCelular } from '@app/core/models/tabelas/tipo-validacao-celular';
import { SalvandoDirective } from '@app/core/shared/forms/salvando.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { type StepperStep } from '@app/ui-kit/stepper/stepper-page.component';
import { StepperModule } from '@app/ui-kit/stepper/stepper.module';

/** The steps of the sign-up. Each step emits its data; the container decides which step comes next. */
@Component({
  selector: 'qor-cadastro-view',
  imports: [
    ButtonsModule,
    CadastroPerfilComponent,
    CadastroSenhaComponent,
    FormEnderecoComponent,
    SalvandoDirective,
    ScreenTitleModule,
    StepperModule,
    ValidarCelularComponent,
  ],
  templateUrl: './cadastro-view.component.html',
  styles: `
    :host {
      display: block;
    }

    qor-stepper-page {
      --stepper-card-width: 40rem;
    }

    .nota {
      margin-bottom: 1.5rem;
      font-size: 0.875rem;
    }
  `,
})
export class CadastroViewComponent extends FormEnderecoBaseDirective {
  /**
   * Counts from 1 to 5: address, profile, password, SMS code, success.
   */
  readonly step = input(1);
  readonly exibeSexo = input(false, { transform: booleanAttribute });
  readonly emRevisao = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });
  readonly salvando = input(false, { transform: booleanAttribute });
  /** The customer's record; null until the account has been created. */
  readonly cliente = input<Cliente | null>(null);
  readonly clienteValidacao = input<ClienteValidacao | null>();
  readonly dataExpiracaoPin = input<Date | null>();

  readonly goBackStep = output();
  readonly confirmEndereco = output<CamposEndereco>();
  readonly confirmDadosPessoais = output<Perfil>();
  readonly confirmSenha = output<Senha>();
  /**
   * The boolean tells the container whether the layout is the desktop one. It then shows the text
   * in a dialog, otherwise on a page of its own.
   */
  readonly openTermosDeUso = output<boolean>();
  readonly openPoliticaDePrivacidade = output<boolean>();
  readonly goToEntregaRetirada = output();
  readonly enviarSms = output();
  readonly confirmValidacaoCelular = output<string>();

  protected readonly TipoValidacaoCelular = TipoValidacaoCelular;
  protected readonly isDesktop = toSignal(inject(LayoutUtilsService).isDesktop$, { initialValue: false });
  /**
   * The order must match the step numbers and the cases in nextStep(). The entry at index n
   * describes step n + 1: index 2, the password, is step 3.
   */
  protected readonly steppers: StepperStep[] = [
    {
      title: 'Qual o seu <strong>endereço</strong>?',
      subtitle: 'Nos informe o endereço que você deseja receber as suas compras.',
    },
    {
      title: 'Qual o seu <strong>tipo de perfil</strong>?',
      subtitle: 'Selecione o tipo de perfil que você mais se encaixa e preencha seus dados.',
    },
    {
      title: 'Crie uma <strong>senha de acesso</strong>',
      subtitle: 'Crie uma senha para acessar o aplicativo e aceite os termos de uso.',
    },
    {
      title: '<strong>Validar</strong> número de celular',
      subtitle: 'Enviamos um código para o seu número de celular para efetuar a validação',
    },
    {
      title: '<strong>Cadastro realizado com sucesso!</strong>',
      subtitle: 'Oba! Você já pode começar a fazer suas compras em nosso aplicativo!',
    },
  ];
  /**
   * These three queries are required, so reading one throws an error if its component isn't in the
   * rendered view. nextStep() therefore reads just the query that belongs to the current step.
   */
  private readonly campos = viewChild.required(FormEnderecoComponent);
  private readonly perfil = viewChild.required(CadastroPerfilComponent);
  private readonly senha = viewChild.required(CadastroSenhaComponent);

  constructor() {
    super();
    // The address entered during the sign-up is marked as the main one. The value goes out with
    // the rest of the form in confirmEndereco.
    this.form.controls.principal.setValue(true);
  }

  resetCaptcha(): void {
    this.senha().resetCaptcha();
  }

  handleBackFromTitle(): void {
    // Once the sign-up has succeeded there is no earlier step to return to, so going back from
    // step 5 does the same as its forward action and emits goToEntregaRetirada. On steps 1 to 4
    // the container is asked to go back.
    if (this.step() === 5) this.nextStep();
    else this.goBackStep.emit();
  }

  protected nextStep(): void {
    // Step 4 has no case, so nextStep() does nothing there. The SMS code leaves through
    // confirmValidacaoCelular instead.
    switch (this.step()) {
      case 1:
        this.campos().submit();
        // The form is checked after submit(). As in the password step, a disabled form isn't
        // invalid, and getRawValue() keeps the values of its disabled controls.
        if (!this.form.invalid) this.confirmEndereco.emit(this.form.getRawValue());
        break;
      case 2:
        this.perfil().save();
        break;
      case 3:
        this.senha().save();
        break;
      case 5:
        this.goToEntregaRetirada.emit();
    }
  }
}
