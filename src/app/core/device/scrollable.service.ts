import { Injectable } from '@angular/core';

/** Lets the mouse drag a horizontal strip. The strip forwards its mouse events. */
@Injectable({ providedIn: 'root' })
export class ScrollableService {
  /** The strip that registered last. */
  slider?: HTMLElement;
  isDown = false;
  /** True while a click is the end of a drag: strips ignore it. */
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

  /** For mouse up and mouse leave. */
  disableIsDown(): void {
    this.isDown = false;
    // The click comes right after the release.
    setTimeout(() => (this.disableClick = false), 50);
  }
}
