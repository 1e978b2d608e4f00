import { Directive, input } from '@angular/core';
import { returnFocus } from '@app/core/shared/forms/return-focus';

/**
 * Locks a form while it is being saved, because changes made during that time would be lost. Uses `inert` instead of
 * disabling the controls: the form's value lacks disabled controls. Besides, enabling all controls again would also
 * enable those that must stay disabled.
 */
@Directive({
  selector: '[qorSalvando]',
  host: { '[attr.inert]': "qorSalvando() ? '' : null", '[style.opacity]': 'qorSalvando() ? 0.5 : null' },
})
export class SalvandoDirective {
  readonly qorSalvando = input.required<boolean>();

  constructor() {
    returnFocus(this.qorSalvando);
  }
}
