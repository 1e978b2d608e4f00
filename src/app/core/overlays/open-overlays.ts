import { effect, ElementRef, inject, Injectable, type Signal } from '@angular/core';

interface Overlay {
  open: Signal<boolean>;
  /** As its close button does it; nothing where the customer may not close it. */
  dismiss: () => void;
  element: HTMLElement;
}

/** Whatever lies over a page and can be open: dialogs, windows, texts, also those that a page has in its own template. */
@Injectable({ providedIn: 'root' })
export class OpenOverlays {
  /** In the order in which they were opened. */
  private overlays: Overlay[] = [];

  /** Those that can be seen; the last is the uppermost. */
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
