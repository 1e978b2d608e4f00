import { Injectable } from '@angular/core';

/**
 * Lets the customer scroll a horizontal strip by dragging it with the mouse. The strip's template passes its mouse
 * events to this service.
 */
@Injectable({ providedIn: 'root' })
export class ScrollableService {
  /** The strip that the mouse drags. */
  slider?: HTMLElement;
  isDown = false;
  /** True from a drag until just after the mouse is released: the click that ends the drag must not count. */
  disableClick = false;
  startX = 0;
  scrollLeft = 0;

  onMouseDown(event: MouseEvent): void {
    event.preventDefault();
    if (!this.slider) return;
    this.isDown = true;
    this.startX = event.pageX - this.slider.offsetLeft;
    this.scrollLeft = this.slider.scrollLeft;
  }

  onMouseMove(event: MouseEvent): void {
    event.preventDefault();
    if (!this.isDown || !this.slider) return;
    this.disableClick = true;
    this.slider.scrollLeft = this.scrollLeft - (event.pageX - this.slider.offsetLeft - this.startX);
  }

  /** Ends the drag. Call this when the mouse is released, or leaves the strip. */
  disableIsDown(): void {
    this.isDown = false;
    // The browser sends the click right after the release.
    setTimeout(() => (this.disableClick = false), 50);
  }
}
