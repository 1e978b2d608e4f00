import { afterNextRender, booleanAttribute, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/** Focuses the element when it is shown, and puts the focus back when the element goes. */
@Directive({ selector: '[qorAutofocus]' })
export class AutofocusDirective {
  readonly active = input(true, { alias: 'qorAutofocus', transform: booleanAttribute });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let oldFocus: Element | null = null;
    afterNextRender(() => {
      oldFocus = document.activeElement;
      if (this.active()) host.focus();
    });
    inject(DestroyRef).onDestroy(() => {
      if (oldFocus instanceof HTMLElement) oldFocus.focus();
    });
  }
}
