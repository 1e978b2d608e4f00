import { Component, DestroyRef, ElementRef, inject, input } from '@angular/core';

/** A grey placeholder. Don't use this component in templates: the directive `qorSkeleton` creates it. */
@Component({
  selector: 'qor-base-skeleton',
  template: `<div class="block"></div>`,
  styleUrl: './base-skeleton.component.scss',
  host: {
    'aria-hidden': 'true',
    '[class]': 'className().join(" ")',
    '[style.--skeleton-width]': 'width() ?? "100%"',
    '[style.--skeleton-height]': 'height() ?? "20px"',
    '[style.--skeleton-radius]': 'radius() ?? "50px"',
  },
})
export class BaseSkeletonComponent {
  readonly width = input<string>();
  readonly height = input<string>();
  readonly radius = input<string>();
  readonly className = input<string[]>([]);

  constructor() {
    if (!('IntersectionObserver' in globalThis)) return; // in unit tests
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Animate only placeholders in view: the others, such as those of lazy pictures, would keep the processor busy.
    const observer = new IntersectionObserver(
      (entries) => {
        for (const { isIntersecting } of entries) host.classList.toggle('in-view', isIntersecting);
      },
      { threshold: 0.01 }, // with 0, a carousel's next slide would count, too, because it touches the edge
    );
    observer.observe(host);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
