import { Component, input } from '@angular/core';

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
}
