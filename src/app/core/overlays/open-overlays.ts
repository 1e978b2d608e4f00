import { effect, ElementRef, inject, Injectable, type Signal } from '@angular/core';

interface Overlay {
  open: Signal<boolean>;
  /** Does what the overlay's close button does; nothing where the customer may not close it. */
  dismiss: () => void;
  element: HTMLElement;
}

/** The open dialogs, modals and texts over the pages, also those in a page's own template. */
@Injectable({ providedIn: 'root' })
export class OpenOverlays {
  /** In the order in which they were opened. */
  private overlays: Overlay[] = [];

  /** The overlays that can be seen; the uppermost is the last. */
  get shown(): Overlay[] {
    return this.overlays.filter(({ open, element }) => open() && !element.closest('.ion-page-hidden'));
  }

  /** For an overlay's constructor. */
  static register(open: Signal<boolean>, dismiss: () => void): void {
    const openOverlays = inject(OpenOverlays);
    const overlay = { open, dismiss, element: inject<ElementRef<HTMLElement>>(ElementRef).nativeElement };
    effect((onCleanup) => {
      if (!open()) return;
      openOverlays.overlays.push(overlay);
      onCleanup(() => (openOverlays.overlays = openOverlays.overlays.filter((other) => other !== overlay)));
    });
  }
}
