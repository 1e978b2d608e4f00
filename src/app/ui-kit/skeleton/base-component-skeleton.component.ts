import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, contentChild, input, type TemplateRef } from '@angular/core';

/**
 * Repeats the projected template `#skeletonContent`. In every second copy, the template's variable is true, so that
 * this copy can look different.
 */
@Component({
  selector: 'qor-base-component-skeleton',
  imports: [NgTemplateOutlet],
  template: `
    @for (alternate of copies(); track $index) {
      <div>
        <ng-container *ngTemplateOutlet="skeletonContent() ?? null; context: { $implicit: alternate }" />
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
    }
  `,
  host: { '[class.flex-wrap]': 'listDirection() === "vertical"' },
})
export class BaseComponentSkeletonComponent {
  readonly quantity = input(6);
  readonly listDirection = input<'horizontal' | 'vertical'>('horizontal');

  protected readonly skeletonContent = contentChild<TemplateRef<{ $implicit: boolean }>>('skeletonContent');
  protected readonly copies = computed(() =>
    Array.from({ length: Math.max(0, Math.trunc(this.quantity())) }, (_, index) => index % 2 === 1),
  );
}
