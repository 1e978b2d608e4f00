import { Directive, input } from '@angular/core';

/**
 * Fields that are being saved take nothing more: the answer leads away from what was typed since. They are not disabled,
 * which would leave them out of the form's value and open those that are locked for good.
 */
@Directive({
  selector: '[qorSalvando]',
  host: { '[attr.inert]': "qorSalvando() ? '' : null", '[style.opacity]': 'qorSalvando() ? 0.5 : null' },
})
export class SalvandoDirective {
  readonly qorSalvando = input.required<boolean>();
}
