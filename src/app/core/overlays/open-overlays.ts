import { effect, ElementRef, inject, Injectable, type Signal } from '@angular/core';

interface Overlay {
  open: Signal<boolean>;
  /** Closes the overlay as its close button does. Does nothing if the customer may not close it. */
  dismiss: () => void;
  element: HTMLElement;
}

/** Knows which dialogs, modals and long texts (`PageComponent`) are open, including those in a page's own template. */
@Injectable({ providedIn: 'root' })
export class OpenOverlays {
  /** In the order in which they were opened. */
  private overlays: Overlay[] = [];

  /** The overlays that the customer can see. The uppermost is the last. */
  get shown(): Overlay[] {
    return this.overlays.filter(({ open, element }) => open() && !element.closest('.ion-page-hidden'));
  }

  /** Call this in an overlay's constructor. */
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
