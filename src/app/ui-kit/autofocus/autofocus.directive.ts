import { afterNextRender, booleanAttribute, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/** Focuses its element once it is rendered. When the element is removed, the focus returns to where it was before. */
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
