import {
  afterNextRender,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';

const PAGE = '.qor-page-content';

/** Emits `loadMore` when the customer has scrolled to the end of the content. */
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
  /** How close to the end the customer must scroll, in pixels. */
  readonly distance = input(10);
  readonly selector = input<string | null>();
  /**
   * Must get a new value whenever content is added. If the end is then still in view, `loadMore` is emitted without a
   * scroll.
   */
  readonly drawn = input<unknown>();

  readonly loadMore = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private scrollTop = 0;
  /** True from the moment content is added until `loadMore` is emitted. */
  private isFresh = false;

  constructor() {
    const listener = new AbortController();
    inject(DestroyRef).onDestroy(() => listener.abort());
    afterNextRender(() => {
      const area = this.scrollListener() === 'window' ? window : this.measured();
      area?.addEventListener('scroll', () => this.check(), { passive: true, signal: listener.signal });
      window.addEventListener('resize', () => this.check(), { signal: listener.signal });
    });

    effect((onCleanup) => {
      this.isFresh = Boolean(this.drawn());
      let frame = requestAnimationFrame(() => {
        this.check();
        // Check again: in the first frame the browser only estimates the height of new cards.
        frame = requestAnimationFrame(() => this.check());
      });
      onCleanup(() => cancelAnimationFrame(frame));
    });
  }

  /**
   * Emits `loadMore` if the customer has scrolled down to the end, or if the end is still in view after content was
   * added. After a failed request no content is added, so the request isn't repeated for ever.
   */
  private check(): void {
    const area = this.measured();
    if (!area) return;
    const before = this.scrollTop;
    this.scrollTop = area.scrollTop;
    if (!this.isEnd(area, this.scrollTop)) return;
    if (this.isEnd(area, before) && !(this.isFresh && hasItsHeight(area))) return;
    this.isFresh = false;
    this.loadMore.emit();
  }

  private isEnd({ scrollHeight, clientHeight }: Element, scrollTop: number): boolean {
    return Math.round(scrollHeight - scrollTop - clientHeight) < this.distance();
  }

  private measured(): Element | null {
    switch (this.scrollListener()) {
      case 'window':
        return document.documentElement;
      case 'element':
        return this.container().nativeElement;
      case 'selector': {
        const selector = this.selector() || PAGE;
        // Look among the ancestors first: `querySelector` might find the scroll area of a covered page.
        return this.host.closest(selector) ?? document.querySelector(selector);
      }
    }
  }
}

/**
 * Returns whether the page has its final height. A covered page has no height. While a page opens, it is as high as its
 * whole content, and thus may be higher than the window.
 */
const hasItsHeight = ({ clientHeight }: Element): boolean => clientHeight > 0 && clientHeight <= window.innerHeight;
