import { Directive, inject } from '@angular/core';
import { NgxMaskDirective, NgxMaskService } from 'ngx-mask';

/** A telephone as lists of contacts have it, without the country's code. */
export const semPais = (telefone: string): string => telefone.replace(/^\s*\+\s*55/, '');

/** A field for a telephone; it names the mask. */
@Directive({
  selector: 'input[qorTelefone]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorTelefone', 'dropSpecialCharacters'] }],
  host: { '(input)': 'forgetDeletion()' },
})
export class TelefoneDirective {
  private readonly maskService = inject(NgxMaskService);
  /** The mask takes a typed "+" away before the country's code follows. */
  private plus = '';

  constructor() {
    this.maskService.inputTransformFn = (value) => this.national(String(value));
  }

  private national(telefone: string): string {
    const digits = telefone.replace(/\D/g, '');
    if (!digits) this.plus = telefone.includes('+') ? '+' : '';
    if (!this.plus || digits.length < 2) return semPais(telefone);
    const national = semPais(this.plus + digits);
    this.plus = '';
    return national;
  }

  /** The mask's mark of a Delete outlives an emptied field, and would put the next digits in a wrong order. */
  protected forgetDeletion(): void {
    this.maskService.deletedSpecialCharacter = false;
  }
}
