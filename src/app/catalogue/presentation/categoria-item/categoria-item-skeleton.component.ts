/*
 * Draws placeholders for department tiles by passing one tile template and the wanted number to
 * the base skeleton. The 35px circle and the height of 100px repeat the icon size and the minimum
 * height of the real tile, so both measures must change together.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-categoria-item-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton [quantity]="quantity()">
      <ng-template #skeletonContent>
        <div class="tile">
          <ng-container *qorSkeleton="true; width: '35px'; height: '35px'; radius: '50%'" />
          <ng-container *qorSkeleton="true; width: '50px'; height: '15px'" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    .tile {
      display: flex;
      width: 90px;
      height: 100px;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      margin-right: 0.625rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 12px;
      gap: 0.5rem;
    }
  `,
})
export class CategoriaItemSkeletonComponent {
  /**
   * Passed on unchanged to the base skeleton, with six tiles as the default.
   */
  readonly quantity = input(6);
}
