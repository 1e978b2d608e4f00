import { Directive, input } from '@angular/core';

/**
 * Locks a form's fields while they are being saved: what is typed then would be lost. `inert`, because disabled controls
 * are missing in the form's value, and enabling all of them would unlock those that stay disabled.
 */
@Directive({
  selector: '[qorSalvando]',
  host: { '[attr.inert]': "qorSalvando() ? '' : null", '[style.opacity]': 'qorSalvando() ? 0.5 : null' },
})
export class SalvandoDirective {
  readonly qorSalvando = input.required<boolean>();
}
