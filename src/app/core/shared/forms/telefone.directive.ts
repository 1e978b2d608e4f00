import { Directive, ElementRef, inject } from '@angular/core';
import { NgxMaskDirective, NgxMaskService } from 'ngx-mask';

/**
 * A telephone as lists of contacts have it, without the country's code and the zero before the area's. A code without
 * its "+" shows by the length: a slip adds one digit to a number, never two. Only a landline has less than 11.
 */
export const semPais = (telefone: string, digitos = 11): string =>
  telefone
    .replace(/^\s*\+\s*55/, '')
    .replace(new RegExp(`^\\D*55(?=\\D*(\\d\\D*){${digitos}}$)`), '')
    .replace(/^[\s(]*0(?=[1-9]\D*[1-9])/, '');

/** A field for a telephone; it names the mask. */
@Directive({
  selector: 'input[qorTelefone]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorTelefone', 'dropSpecialCharacters'] }],
  host: { '(input)': 'masked($event)' },
})
export class TelefoneDirective {
  private readonly maskService = inject(NgxMaskService);
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  /** The mask takes a typed "+" away before the country's code follows. */
  private plus = '';
  /** Digits before the customer's place within the number; none at its end. */
  private place: number | null = null;

  constructor() {
    this.maskService.inputTransformFn = (value) => {
      const caret = this.field.selectionEnd ?? this.field.value.length;
      const within = /\d/.test(this.field.value.slice(caret));
      this.place = within ? this.field.value.slice(0, caret).replace(/\D/g, '').length : null;
      return this.national(String(value));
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

  /** The mask has written the number anew, and may have lost the customer's place in it. */
  protected masked(event: Event): void {
    // Its mark of a Delete outlives an emptied field, and would put the next digits in a wrong order.
    this.maskService.deletedSpecialCharacter = false;
    if (this.place === null) return;
    // A Delete goes on to the next digit, anything else stays behind the last.
    const goesOn = !this.place || (event instanceof InputEvent && event.inputType === 'deleteContentForward');
    const start = new RegExp(`^(\\D*\\d){${this.place}}${goesOn ? '\\D*' : ''}`).exec(this.field.value);
    if (start) this.field.setSelectionRange(start[0].length, start[0].length);
  }
}
