import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core';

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
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let focused: HTMLElement | null = null;
    // `inert` takes the focus away. Customers who use the keyboard get it back, but not in a text field: that would open
    // a phone's keyboard.
    afterRenderEffect(() => {
      if (this.qorSalvando()) focused = host.querySelector(':focus-visible:not(:read-write)');
      else if (document.activeElement === document.body) focused?.focus({ preventScroll: true });
    });
  }
}
