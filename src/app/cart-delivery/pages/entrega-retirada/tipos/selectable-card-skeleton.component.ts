/*
 * Draws a column of placeholder cards, each with two short bars in a row and one bar below them.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-selectable-card-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton listDirection="vertical" [quantity]="quantity()">
      <ng-template #skeletonContent>
        <div class="qor-border">
          <div class="linha">
            <ng-container *qorSkeleton="true; width: '100px'; height: '15px'" />
            <ng-container *qorSkeleton="true; width: '70px'; height: '15px'" />
          </div>
          <ng-container *qorSkeleton="true" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    qor-base-component-skeleton {
      display: grid;
      gap: 1rem;
    }

    .qor-border {
      display: grid;
      padding: 10px 15px;
      gap: 0.75rem;
    }

    .linha {
      display: flex;
      justify-content: space-between;
    }
  `,
})
export class SelectableCardSkeletonComponent {
  /**
   * The number of placeholder cards. There is no input for the loading state, as the bars are
   * bound to a constant `true`: the parent has to remove this component once the real cards can be
   * shown.
   */
  readonly quantity = input(6);
}
