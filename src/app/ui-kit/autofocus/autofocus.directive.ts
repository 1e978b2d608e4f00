import { afterNextRender, booleanAttribute, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Focuses the element after its first rendering. When the element is removed, the previously focused element is focused
 * again.
 */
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
