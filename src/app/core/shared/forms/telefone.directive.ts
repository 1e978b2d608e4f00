import { Directive, ElementRef, inject } from '@angular/core';
import { NgxMaskDirective, NgxMaskService } from 'ngx-mask';

/**
 * Takes the country's code (55) and the zero before the area code off a number that was pasted or filled in. A 55 without
 * "+" is the country's code if `digitos` others follow: 11, or 10 for a landline.
 */
export const semPais = (telefone: string, digitos = 11): string =>
  telefone
    .replace(/^\s*\+\s*55/, '')
    .replace(new RegExp(`^\\D*55(?=\\D*(\\d\\D*){${digitos}}$)`), '')
    .replace(/^[\s(]*0(?=[1-9]\D*[1-9])/, '');

/** A field for a telephone number; `qorTelefone` is its mask. */
@Directive({
  selector: 'input[qorTelefone]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorTelefone', 'dropSpecialCharacters'] }],
  host: { '(input)': 'masked($event)' },
})
export class TelefoneDirective {
  private readonly maskService = inject(NgxMaskService);
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;
  /** A "+" that was typed: the mask removes it before the country's code follows. */
  private plus = '';
  /** Null at the end of the number. */
  private digitsBeforeCaret: number | null = null;

  constructor() {
    this.maskService.inputTransformFn = (value) => {
      const caret = this.field.selectionEnd ?? this.field.value.length;
      const within = /\d/.test(this.field.value.slice(caret));
      this.digitsBeforeCaret = within ? this.field.value.slice(0, caret).replace(/\D/g, '').length : null;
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

  /** The mask has written the number anew, which may have moved the caret: puts it back. */
  protected masked(event: Event): void {
    // The mask forgets to reset this after a Delete has emptied the field: the next digits would be in a wrong order.
    this.maskService.deletedSpecialCharacter = false;
    if (this.digitsBeforeCaret === null) return;
    // After a Delete the caret stands before the next digit, else behind the last one.
    const goesOn =
      !this.digitsBeforeCaret || (event instanceof InputEvent && event.inputType === 'deleteContentForward');
    const start = new RegExp(`^(\\D*\\d){${this.digitsBeforeCaret}}${goesOn ? '\\D*' : ''}`).exec(this.field.value);
    if (start) this.field.setSelectionRange(start[0].length, start[0].length);
  }
}
