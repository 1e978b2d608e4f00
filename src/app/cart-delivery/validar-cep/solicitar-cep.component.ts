/*
 * Asks for a CEP and emits it once the control is valid; the look-up itself is left to the parent,
 * which answers through `loading` and `cepInvalido`. The field shows its error either when the
 * parent rejects the CEP or when a press on the button has found the control invalid.
 */
import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskDirective, provideNgxMask } from 'ngx-mask';
import { Masks } from '@app/core/shared/forms/masks';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

@Component({
  selector: 'qor-solicitar-cep',
  imports: [ButtonsModule, FieldModule, NgxMaskDirective, ReactiveFormsModule],
  providers: [provideNgxMask()],
  template: `
    <h1>Qual o seu CEP?</h1>
    <p>Precisamos validar seu CEP para saber se o nosso serviço atende a sua região.</p>
    <form autocomplete="off" (submit)="$event.preventDefault()">
      <qor-field
        label="Digite seu CEP*"
        message="CEP inválido"
        [error]="cepInvalido() || (changes() !== undefined && validated() && cep.invalid)"
      >
        <!-- Read-only while the CEP is being looked up, so that the answer always belongs to the CEP in the field. -->
        <input
          class="fs-mask"
          type="text"
          inputmode="numeric"
          autocomplete="off"
          [readonly]="loading()"
          [mask]="mask"
          [formControl]="cep"
        />
      </qor-field>
      <qor-button [disabled]="loading()" (btnClick)="submit()">Verificar Disponibilidade</qor-button>
    </form>
  `,
  styleUrl: './validar-cep.scss',
})
export class SolicitarCepComponent {
  /**
   * Shows the error whatever the field contains, so it stays while the customer types until the
   * parent clears it.
   */
  readonly cepInvalido = input(false, { transform: booleanAttribute });
  readonly loading = input(false, { transform: booleanAttribute });

  readonly confirm = output<string>();

  protected readonly mask = Masks.cep;
  protected readonly cep = new FormControl('', { nonNullable: true, validators: [Validators.required] });
  /**
   * `cep.invalid` isn't a signal. Reading this one in the template makes Angular check the error
   * again after each event of the control.
   */
  protected readonly changes = toSignal(this.cep.events);
  /**
   * Stays false until the first press, so an unfinished CEP isn't marked as an error while the
   * customer is still typing.
   */
  protected readonly validated = signal(false);

  protected submit(): void {
    this.validated.set(true);
    // With an untouched, empty field this emits the control's first event: `changes` is then
    // defined, `validated` is true and `required` fails, so the error appears.
    this.cep.markAsTouched();
    if (this.cep.valid) this.confirm.emit(this.cep.value);
  }
}
