/*
 * Switches a container between the element's template and a number of placeholder components. Each
 * change of an input empties the container and fills it again, so no state of the old views
 * survives.
 */
import { Directive, inject, input, inputBinding, type OnChanges, TemplateRef, ViewContainerRef } from '@angular/core';
import { BaseSkeletonComponent } from '@app/ui-kit/skeleton/base-skeleton.component';

/**
 * Shows grey placeholders instead of the element while `isLoading` is true. A change of any input recreates the
 * element.
 */
@Directive({ selector: '[qorSkeleton]' })
export class SkeletonDirective implements OnChanges {
  readonly isLoading = input(false, { alias: 'qorSkeleton' });
  readonly repeat = input(1, { alias: 'qorSkeletonRepeat' });
  readonly width = input<string | undefined>(undefined, { alias: 'qorSkeletonWidth' });
  readonly height = input<string | undefined>(undefined, { alias: 'qorSkeletonHeight' });
  readonly radius = input<string | undefined>(undefined, { alias: 'qorSkeletonRadius' });
  /**
   * Arrays are compared by identity: a new array with the same classes also recreates everything.
   */
  readonly className = input<string[]>([], { alias: 'qorSkeletonClassName' });

  private readonly template = inject<TemplateRef<unknown>>(TemplateRef);
  private readonly container = inject(ViewContainerRef);

  ngOnChanges(): void {
    // Without this, each change would add to what is already shown.
    this.container.clear();
    if (!this.isLoading()) {
      this.container.createEmbeddedView(this.template);
      return;
    }
    // Counts from 1, so 3 gives three placeholders, and 0 or less gives none.
    for (let made = 1; made <= this.repeat(); made++) {
      this.container.createComponent(BaseSkeletonComponent, {
        bindings: [
          inputBinding('width', this.width),
          inputBinding('height', this.height),
          inputBinding('radius', this.radius),
          inputBinding('className', this.className),
        ],
      });
    }
  }
}
