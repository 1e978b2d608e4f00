/*
 * Keeps the typed address in a form control of its own and hands it to the parent only when it is
 * valid. The parent does the sending and sets `loading` meanwhile, which disables both buttons.
 * The second button leaves this screen without any validation. The form's own submit event is
 * cancelled, because the browser would otherwise load the page anew.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { ValidationPatterns } from '@app/core/shared/forms/validation-patterns';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** Asks for the e-mail address of a customer who wants to be told when the store delivers to the CEP. */
@Component({
  selector: 'qor-cep-nao-atendido',
  imports: [ButtonsModule, FieldModule, ReactiveFormsModule],
  template: `
    <h1>Ainda não atendemos no seu CEP</h1>
    <p>
      Nos informe seu e-mail para que possamos entrar em contato assim que a entrega estiver disponível na sua região
    </p>
    <form autocomplete="off" (submit)="$event.preventDefault()">
      <qor-field label="Digite seu e-mail*" message="E-mail inválido">
        <input class="fs-mask" type="email" autocomplete="off" [formControl]="email" />
      </qor-field>
      <qor-button [disabled]="loading()" (btnClick)="submit()">Confirmar</qor-button>
      <qor-button type="outline" [disabled]="loading()" (btnClick)="outroCep.emit()">Informar outro CEP</qor-button>
    </form>
  `,
  styleUrl: './validar-cep.scss',
})
export class CepNaoAtendidoComponent {
  readonly loading = input(false, { transform: booleanAttribute });

  readonly confirm = output<string>();
  readonly outroCep = output();

  /**
   * `required` is needed besides the pattern, because Angular's pattern validator accepts an empty
   * value.
   */
  protected readonly email = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.pattern(ValidationPatterns.email)],
  });

  protected submit(): void {
    // Angular touches a control when it loses focus, so a press without a visit to the field would
    // leave it untouched.
    this.email.markAsTouched();
    if (this.email.valid) this.confirm.emit(this.email.value);
  }
}
