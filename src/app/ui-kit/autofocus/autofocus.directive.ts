import { afterNextRender, booleanAttribute, Directive, ElementRef, inject, input } from '@angular/core';

/** Focuses the element after its first rendering. */
@Directive({ selector: '[qorAutofocus]' })
export class AutofocusDirective {
  readonly active = input(true, { alias: 'qorAutofocus', transform: booleanAttribute });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The phase `read` comes after `actAsDialog`, which must see what had the focus before the dialog.
    afterNextRender({ read: () => this.active() && host.focus() });
  }
}
