/*
 * Shows a form with a single password field and emits the typed text when the button is pressed
 * and the field isn't empty. It neither checks the password nor closes itself: the code that opens
 * it subscribes to `save` and does the rest.
 */
import { Component, output, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { texto } from '@app/core/shared/forms/controls';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** Asks for the password, because the store accepts no change of personal data without it. */
@Component({
  selector: 'qor-confirmar-senha',
  imports: [ButtonsModule, FieldModule, ReactiveFormsModule],
  template: `
    <form autocomplete="off" [formGroup]="form" (submit)="$event.preventDefault()">
      <qor-field
        label="Senha"
        iconDirection="right"
        [message]="{ required: 'Por favor, informe a senha' }"
        [icon]="showPassword() ? 'visibility_off' : 'visibility_on'"
        [iconLabel]="showPassword() ? 'Ocultar senha' : 'Mostrar senha'"
        (iconClick)="showPassword.set(!showPassword())"
      >
        <input autocomplete="off" formControlName="password" [type]="showPassword() ? 'text' : 'password'" />
      </qor-field>
      <qor-button type="raised" (btnClick)="confirmar()">Confirmar</qor-button>
    </form>
  `,
  styles: `
    form {
      display: flex;
      flex-direction: column;
      padding: 1.5rem 0.938rem 0.938rem;
      gap: 1.5rem;
    }
  `,
})
export class ConfirmarSenhaComponent {
  /**
   * Emits on each press with a filled field, so a subscriber that wants one answer must
   * unsubscribe after the first.
   */
  readonly save = output<{ password: string }>();

  /**
   * Switches the input type, the icon and its label together. The password starts hidden.
   */
  protected readonly showPassword = signal(false);
  protected readonly form = new FormGroup({ password: texto(Validators.required) });

  protected confirmar(): void {
    // Marks the field as touched even if the customer never entered it, so that an empty field
    // counts as an error to show. A password of blanks passes, because `required` rejects only
    // empty text.
    this.form.markAllAsTouched();
    if (this.form.valid) this.save.emit(this.form.getRawValue());
  }
}
