/*
 * Draws the address fields of a form that its parent creates and passes in through `form`. It
 * keeps no values of its own, just the texts, masks and list of states for the template. Errors of
 * untouched fields appear once the parent calls `submit`.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { NgxMaskDirective, provideNgxMask } from 'ngx-mask';
import { type FormEndereco } from '@app/cart-delivery/form-endereco/form-endereco-base.directive';
import { EstadoOptions } from '@app/core/models/tabelas/estado-options';
import { Masks } from '@app/core/shared/forms/masks';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { SelectModule } from '@app/ui-kit/select/select.module';

@Component({
  selector: 'qor-form-endereco',
  imports: [CheckboxModule, FieldModule, NgxMaskDirective, ReactiveFormsModule, SelectModule],
  providers: [provideNgxMask()],
  templateUrl: './form-endereco.component.html',
  styleUrl: './form-endereco.component.scss',
})
export class FormEnderecoComponent {
  readonly form = input<FormEndereco>();
  /**
   * True if the customer has no address yet. The first address always becomes the main address, so the checkbox for
   * that is hidden.
   */
  readonly novoUsuario = input(false, { transform: booleanAttribute });

  protected readonly Masks = Masks;
  protected readonly estados = EstadoOptions;
  /**
   * The inner keys are error names and must match what the validators return: `naoAtendido` comes
   * from the CEP check in the base form, and `pattern` from the rule that `numero` has digits
   * only.
   */
  protected readonly messages = {
    cep: { mask: 'CEP inválido', required: 'Campo obrigatório', naoAtendido: 'O CEP informado não é atendido' },
    numero: { required: 'Campo obrigatório', pattern: 'Este campo deve possuir somente números' },
    default: { required: 'Campo obrigatório' },
  };

  /** Shows the errors of all fields. */
  submit(): void {
    // Nothing happens if no form has been passed in.
    this.form()?.markAllAsTouched();
  }
}
