/*
 * Keeps the place of banners with placeholder boxes, as many as `quantity` asks for, sized by CSS
 * variables that a surrounding element can set.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-banner-imagem-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton [quantity]="quantity()">
      <ng-template #skeletonContent>
        <div class="banner">
          <ng-container
            *qorSkeleton="
              true;
              width: 'var(--banner-width, 300px)';
              height: 'var(--banner-height, 200px)';
              radius: '5px'
            "
          />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    :host {
      display: block;
      margin-left: 0.5rem;
    }

    .banner {
      margin-right: 0.5rem;
    }
  `,
})
export class BannerImagemSkeletonComponent {
  /**
   * Without `--banner-width` and `--banner-height` each box measures 300px by 200px, so the
   * default takes six of those.
   */
  readonly quantity = input(6);
}
