import { Injectable } from '@angular/core';

/**
 * Lets the customer scroll a horizontal strip by dragging it with the mouse. The strip's template passes its mouse
 * events to this service.
 */
@Injectable({ providedIn: 'root' })
export class ScrollableService {
  slider?: HTMLElement;
  isDown = false;
  /**
   * True from the start of a drag until 50 ms after its end. The click that the browser sends at the end of a drag must
   * be ignored.
   */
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
    // Wait before the reset: the browser sends a click right after the mouse is released.
    setTimeout(() => (this.disableClick = false), 50);
  }
}
