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
  /** What has been drawn, anew with each addition. Where that leaves the end in view, nobody can scroll to it. */
  readonly drawn = input<unknown>();

  readonly loadMore = output();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly container = viewChild.required<ElementRef<HTMLElement>>('container');
  private scrollTop = 0;
  /** Since the last addition nothing has been asked for. */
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
        // Cards that no frame has shown yet are as high as a guess.
        frame = requestAnimationFrame(() => this.check());
      });
      onCleanup(() => cancelAnimationFrame(frame));
    });
  }

  /**
   * After an addition the end counts however it came into view. Then only the way down to it does: a page that failed
   * takes its placeholders away, and the customer who looked at them is at the end again.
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
        // Pages beneath this one match too, and come first in the document.
        return this.host.closest(selector) ?? document.querySelector(selector);
      }
    }
  }
}

/** A covered page has none, and one that is about to come has that of all its content. */
const hasItsHeight = ({ clientHeight }: Element): boolean => clientHeight > 0 && clientHeight <= window.innerHeight;
