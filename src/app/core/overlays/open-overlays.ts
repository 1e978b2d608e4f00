import { effect, ElementRef, inject, Injectable, type Signal } from '@angular/core';

interface Overlay {
  open: Signal<boolean>;
  /** Closes the overlay as its close button does. Does nothing if the customer may not close it. */
  dismiss: () => void;
  element: HTMLElement;
}

/** Holds the open dialogs, modals and long texts (`PageComponent`), including those in the templates of pages. */
@Injectable({ providedIn: 'root' })
export class OpenOverlays {
  private overlays: Overlay[] = [];

  /** The overlays that the customer can see. The last one is the uppermost. */
  get shown(): Overlay[] {
    return this.overlays.filter(({ open, element }) => open() && !element.closest('.ion-page-hidden'));
  }

  /** Adds the overlay to the open overlays while `open` is true. Call this in the overlay's constructor. */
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
