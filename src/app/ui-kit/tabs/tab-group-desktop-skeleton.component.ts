/*
 * Draws a placeholder for a column of tab headers. It asks the skeleton list for two vertical
 * entries, each a 24px square beside a 110px bar, and puts a divider before an entry where
 * `second` is truthy.
 */
import { Component } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * It has no inputs, so the parent decides when to show it.
 */
@Component({
  selector: 'qor-tab-group-desktop-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton [quantity]="2" listDirection="vertical">
      <ng-template #skeletonContent let-second>
        @if (second) {
          <div class="qor-divider"></div>
        }
        <div class="row">
          <ng-container *qorSkeleton="true; width: '24px'; height: '24px'" />
          <ng-container *qorSkeleton="true; width: '110px'; height: '16px'" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    :host {
      display: block;
      width: 235px;
    }

    .row {
      display: flex;
      width: 235px;
      height: 54px;
      align-items: center;
      padding: 0 1rem;
      gap: 0.75rem;
    }
  `,
})
export class TabGroupDesktopSkeletonComponent {}
