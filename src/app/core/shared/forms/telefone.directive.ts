import { Directive, ElementRef, inject } from '@angular/core';
import { NgxMaskDirective, NgxMaskService } from 'ngx-mask';

/**
 * Removes the country code (55) and the zero before the area code from a telephone number. Without a "+", 55 may also
 * be an area code. It is then removed only if `digitos` more digits follow: 11 for a mobile number, 10 for a landline.
 */
export const semPais = (telefone: string, digitos = 11): string =>
  telefone
    .replace(/^\s*\+\s*55/, '')
    .replace(new RegExp(`^\\D*55(?=\\D*(\\d\\D*){${digitos}}$)`), '')
    .replace(/^[\s(]*0(?=\D*[1-9]\D*[1-9])/, '');

const countDigits = (telefone: string) => telefone.replace(/\D/g, '').length;

/** A field for a telephone number. `qorTelefone` is its mask. */
@Directive({
  selector: 'input[qorTelefone]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorTelefone', 'dropSpecialCharacters'] }],
  host: { '(input)': 'masked($event)' },
})
export class TelefoneDirective {
  private readonly maskService = inject(NgxMaskService);
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  /**
   * "+" if the customer has begun the number with a "+", else empty. The "+" means that a country code follows. It must
   * be remembered here, because the mask removes it from the field at once.
   */
  private plus = '';
  /** How many digits stand before the caret; null if the caret is at the end of the number. */
  private digitsBeforeCaret: number | null = null;

  constructor() {
    this.maskService.inputTransformFn = (value) => {
      const caret = this.field.selectionEnd ?? this.field.value.length;
      const within = /\d/.test(this.field.value.slice(caret));
      const national = this.national(String(value));
      const removed = countDigits(String(value)) - countDigits(national);
      this.digitsBeforeCaret = within || removed ? countDigits(this.field.value.slice(0, caret)) - removed : null;
      return national;
    };
  }

  private national(telefone: string): string {
    const digits = telefone.replace(/\D/g, '');
    if (!digits) this.plus = telefone.includes('+') ? '+' : '';
    if (!this.plus || digits.length < 2) return semPais(telefone, this.maskService.maskExpression.match(/0/g)?.length);
    const national = semPais(this.plus + digits);
    this.plus = '';
    return national;
  }

  /** Puts the caret back to its place after the mask has rewritten the number, which may have moved the caret. */
  protected masked(event: Event): void {
    // Reset this flag, because ngx-mask forgets to do so when the Delete key empties the field. Otherwise the digits
    // typed next would get into a wrong order.
    this.maskService.deletedSpecialCharacter = false;
    if (this.digitsBeforeCaret === null) return;
    // At the start of the number and after the Delete key, put the caret right before the next digit. Otherwise put it
    // right after the previous digit. There may be a blank or a hyphen between these two digits.
    const goesOn =
      !this.digitsBeforeCaret || (event instanceof InputEvent && event.inputType === 'deleteContentForward');
    const start = new RegExp(`^(\\D*\\d){${this.digitsBeforeCaret}}${goesOn ? '\\D*' : ''}`).exec(this.field.value);
    if (start) this.field.setSelectionRange(start[0].length, start[0].length);
  }
}
