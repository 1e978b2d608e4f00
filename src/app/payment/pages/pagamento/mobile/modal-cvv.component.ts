/*
 * Reads the security code and hands it to the code that opened the modal. Enter and the button
 * both go through `confirm`, which emits only a valid code. The modal doesn't close itself: the
 * subscriber of `cvvChange` does that.
 */
import { Component, output } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { provideNgxMask } from 'ngx-mask';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** Asks for the security code of a saved card, because the store isn't allowed to save security codes. */
@Component({
  selector: 'qor-modal-cvv',
  imports: [ButtonsModule, FieldModule, MascaraDirective, ReactiveFormsModule],
  providers: [provideNgxMask()],
  template: `
    <h2>Digite o CVV do Cartão</h2>
    <p>Precisamos fazer a confirmação do código de segurança do cartão selecionado.</p>
    <qor-field [message]="{ mask: 'CVV inválido', required: 'Campo obrigatório' }">
      <input
        class="fs-mask"
        inputmode="numeric"
        autocomplete="cc-csc"
        qorMascara="000||0000"
        placeholder="***"
        aria-label="CVV"
        [formControl]="cvv"
        (keydown.enter)="confirm()"
      />
    </qor-field>
    <qor-button (btnClick)="confirm()">Confirmar pagamento</qor-button>
  `,
  styleUrl: '../modal-pagamento.scss',
})
export class ModalCvvComponent {
  readonly cvvChange = output<string>();

  /**
   * `required` covers the empty field. A code that doesn't fit the pattern of three or four digits
   * has its own message, under the key `mask`.
   */
  protected readonly cvv = new FormControl('', { nonNullable: true, validators: Validators.required });

  protected confirm(): void {
    // A control stays untouched until the customer leaves it, so Enter would otherwise reach the
    // check with the field still untouched.
    this.cvv.markAsTouched();
    // With an invalid code nothing is emitted, and the customer can correct it and confirm again.
    if (this.cvv.valid) this.cvvChange.emit(this.cvv.value);
  }
}
