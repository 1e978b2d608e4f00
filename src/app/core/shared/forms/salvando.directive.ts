import { Directive, input } from '@angular/core';

/**
 * Locks a form while it is being saved: what the customer typed then would be lost. Uses `inert`, because disabled
 * controls would be missing in the form's value, and enabling them again would also enable those that must stay
 * disabled.
 */
@Directive({
  selector: '[qorSalvando]',
  host: { '[attr.inert]': "qorSalvando() ? '' : null", '[style.opacity]': 'qorSalvando() ? 0.5 : null' },
})
export class SalvandoDirective {
  readonly qorSalvando = input.required<boolean>();
}
