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
import { ignoreDrags } from '@app/ui-kit/touch-carousel/ignore-drags';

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
      if (strip) ignoreDrags(strip);
    });
  }

  /** One service moves all strips: the pressed one takes it. */
  protected onMouseDown(event: MouseEvent): void {
    const strip = this.contentHeader()?.nativeElement;
    if (strip) this.scrollableService.slider = strip;
    this.scrollableService.onMouseDown(event);
  }
}
