import { afterRenderEffect, ElementRef, inject } from '@angular/core';

/**
 * While `isLocked` returns true, nothing in the calling component can have the focus. Customers who use the keyboard get
 * it back afterwards, but not in a text field: that would open a phone's keyboard.
 */
export const returnFocus = (isLocked: () => boolean): void => {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let focused: HTMLElement | null = null;
  afterRenderEffect(() => {
    if (isLocked()) focused = host.querySelector(':focus-visible:not(:read-write, [readonly])');
    else if (document.activeElement === document.body) focused?.focus({ preventScroll: true });
  });
};
