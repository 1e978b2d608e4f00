import { Directive } from '@angular/core';
import { NgxMaskDirective } from 'ngx-mask';
import { CampoComMascara } from '@app/core/shared/forms/mascara.directive';

/**
 * Removes the country code (55) and the zero before the area code from a telephone number. Without a "+", 55 may also
 * be an area code. It is then removed only if `digitos` more digits follow: 11 for a mobile number, 10 for a landline.
 */
export const semPais = (telefone: string, digitos = 11): string =>
  telefone
    .replace(/^\s*\+\s*55/, '')
    .replace(new RegExp(`^\\D*55(?=\\D*(\\d\\D*){${digitos}}$)`), '')
    .replace(/^[\s(]*0(?=\D*[1-9]\D*[1-9])/, '');

/** A field for a telephone number. `qorTelefone` is its mask. */
@Directive({
  selector: 'input[qorTelefone]',
  hostDirectives: [{ directive: NgxMaskDirective, inputs: ['mask: qorTelefone', 'dropSpecialCharacters'] }],
})
export class TelefoneDirective extends CampoComMascara {
  /**
   * "+" if the customer has begun the number with a "+", else empty. The "+" means that a country code follows. It must
   * be remembered here, because the mask removes it from the field at once.
   */
  private plus = '';

  /** Removes the country code. */
  protected override prepare(telefone: string): string {
    const digits = telefone.replace(/\D/g, '');
    if (!digits) this.plus = telefone.includes('+') ? '+' : '';
    if (!this.plus || digits.length < 2) return semPais(telefone, this.maskService.maskExpression.match(/0/g)?.length);
    const national = semPais(this.plus + digits);
    this.plus = '';
    return national;
  }
}
