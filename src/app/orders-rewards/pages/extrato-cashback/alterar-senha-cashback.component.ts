/*
 * Lets the customer type and confirm a new numeric password of at most 6 digits for the cashback
 * platform. The fields and their validation belong to `FormNovaSenhaComponent`; this component
 * submits that form from its own button and emits the values if they are valid. The parent makes
 * the request and reports its progress through `loading`, which disables the button. The native
 * submit event is cancelled, because the browser would otherwise reload the page.
 */
import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import { FormNovaSenhaComponent } from '@app/account/shared-forms/nova-senha/form-nova-senha.component';
import { GoBackDirective } from '@app/core/shared/go-back.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-alterar-senha-cashback',
  imports: [ButtonsModule, FormNovaSenhaComponent, GoBackDirective, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Alterar Senha Cashback" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <div class="coluna">
      <qor-wide-title [bar]="bar" />
      <div>
        <h2>Crie uma nova senha</h2>
        <p>Esta será a sua senha de acesso para a plataforma de cashback</p>
      </div>
      <form (submit)="$event.preventDefault()">
        <qor-form-nova-senha onlyNumbers [maxLength]="6" />
        <div class="botoes">
          <!-- Must stay the first button of the form, because Enter in a field presses the first button. -->
          <qor-button [disabled]="loading()" (btnClick)="alterarSenha()">Alterar Senha</qor-button>
          <qor-button type="outline" goBack>Cancelar</qor-button>
        </div>
      </form>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .coluna,
    form {
      display: grid;
      gap: 1.75rem;
    }

    .coluna {
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.25rem 0.938rem;
    }

    h2 {
      font-weight: 700;
    }

    p {
      font-size: 0.875rem;
    }

    .botoes {
      display: flex;
      flex-direction: row-reverse;
      gap: 0.75rem;

      > * {
        flex: auto;
      }
    }
  `,
})
export class AlterarSenhaCashbackComponent {
  readonly loading = input(false, { transform: booleanAttribute });

  readonly confirmAlterarSenha = output<{ password_new: string; password_confirm: string; recaptcha: string }>();

  /**
   * Required, so a read before the view exists throws. The press handler runs after that.
   */
  private readonly form = viewChild.required(FormNovaSenhaComponent);

  protected alterarSenha(): void {
    // The child form is submitted before its validity is read, so the check below sees the state
    // that `submit` leaves. An invalid form emits nothing.
    this.form().submit();
    const { formGroup } = this.form();
    // `getRawValue` also includes disabled controls, which `value` would leave out.
    if (formGroup.valid) this.confirmAlterarSenha.emit(formGroup.getRawValue());
  }
}
