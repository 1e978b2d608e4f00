import { afterNextRender, Component, DestroyRef, ElementRef, inject, input, output, viewChild } from '@angular/core';

const PAGE = '.qor-page-content';

/** Tells when the customer has reached the end of what scrolls. */
@Component({
  selector: 'qor-infinite-scroll',
  template: `<div #container class="scroll-container"><ng-content /></div>`,
  styles: `
    :host {
      display: block;
    }

    .scroll-container {
      height: 100%;
      overflow: hidden auto;
    }
  `,
})
export class InfiniteScrollComponent {
  readonly scrollListener = input<'window' | 'element' | 'selector'>('window');
  /** So few pixels before the end. */
  readonly distance = input(10);
  readonly selector = input<string | null>();

  readonly loadMore = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');

  constructor() {
    const listener = new AbortController();
    inject(DestroyRef).onDestroy(() => listener.abort());
    afterNextRender(() => {
      const area = this.scrollListener() === 'window' ? window : this.measured();
      area?.addEventListener('scroll', () => this.check(), { passive: true, signal: listener.signal });
    });
  }

  private check(): void {
    const area = this.measured();
    if (!area) return;
    const remainder = Math.abs(Math.round(area.scrollHeight - area.scrollTop - area.clientHeight));
    if (remainder < this.distance()) this.loadMore.emit();
  }

  private measured(): Element | null {
    switch (this.scrollListener()) {
      case 'window':
        return document.documentElement;
      case 'element':
        return this.container().nativeElement;
      case 'selector': {
        const selector = this.selector() || PAGE;
        // Pages beneath this one match too, and come first in the document.
        return this.host.closest(selector) ?? document.querySelector(selector);
      }
    }
  }
}
