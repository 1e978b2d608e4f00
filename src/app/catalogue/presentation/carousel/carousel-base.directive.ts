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

/**
 * Base class of the carousels. With the mouse, the customer can drag the element that the template names
 * `#contentHeader`.
 */
@Directive()
export abstract class CarouselBaseDirective<Slide = unknown> {
  protected readonly cd = inject(ChangeDetectorRef);
  protected readonly scrollableService = inject(ScrollableService);

  readonly slides = input<Slide[]>([]);
  readonly bannersPerPage = input(1, { transform: (quantity: number | null | undefined) => quantity || 1 });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly contentHeader = viewChild<ElementRef<HTMLElement>>('contentHeader');

  constructor() {
    afterNextRender(() => {
      const slider = this.contentHeader()?.nativeElement;
      if (slider) ignoreDrags(slider);
    });
  }

  /** All carousels share `scrollableService`, so first tell it which element to scroll. */
  protected onMouseDown(event: MouseEvent): void {
    const slider = this.contentHeader()?.nativeElement;
    if (slider) this.scrollableService.slider = slider;
    this.scrollableService.onMouseDown(event);
  }
}
