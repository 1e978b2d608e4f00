import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectorRef,
  Directive,
  type ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ScrollableService } from '@app/core/device/scrollable.service';

/** What carousels share. One that scrolls names its strip `#contentHeader`: the mouse then drags it. */
@Directive()
export abstract class CarouselBaseDirective<Slide = unknown> {
  protected readonly cd = inject(ChangeDetectorRef);
  protected readonly scrollableService = inject(ScrollableService);

  readonly slides = input<Slide[]>([]);
  /** How many stand side by side; none said means one. */
  readonly bannersPerPage = input(1, { transform: (quantity: number | null | undefined) => quantity || 1 });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly contentHeader = viewChild<ElementRef<HTMLElement>>('contentHeader');

  constructor() {
    afterNextRender(() => {
      const strip = this.contentHeader()?.nativeElement;
      strip?.addEventListener('click', (event) => this.swallowEndOfDrag(event, strip), true);
    });
  }

  /** One service moves all strips: the pressed one takes it. */
  protected onMouseDown(event: MouseEvent): void {
    const strip = this.contentHeader()?.nativeElement;
    if (strip) this.scrollableService.slider = strip;
    this.scrollableService.onMouseDown(event);
  }

  /** The end of a drag opens nothing: neither a card, which doesn't hear of it, nor the link that lies under it. */
  private swallowEndOfDrag(event: Event, strip: HTMLElement): void {
    if (!this.scrollableService.disableClick || strip.scrollLeft === this.scrollableService.scrollLeft) return;
    event.stopPropagation();
    event.preventDefault();
  }
}
