/*
 * Shows a placeholder in the shape of a list of time slots: five repeated blocks, each with a
 * title bar above a row of three cells. It takes no inputs and keeps no state, so its parent alone
 * decides when it is visible.
 */
import { Component } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The cells share the row equally through `flex: 1`, and the bars take a percentage of their cell,
 * so the placeholder follows the page's width up to 40rem.
 */
@Component({
  selector: 'qor-alterar-horarios-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton listDirection="vertical" [quantity]="5">
      <ng-template #skeletonContent>
        <ng-container *qorSkeleton="true; width: '40%'" />
        <div class="linha">
          @for (cela of [1, 2, 3]; track cela) {
            <div class="qor-border">
              <ng-container *qorSkeleton="true; width: '36%'; height: '14px'" />
              <ng-container *qorSkeleton="true; width: '55%'; height: '14px'" />
            </div>
          }
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    :host {
      display: block;
      max-width: 40rem;
      margin: 0 auto;
      padding: 1.25rem 0.938rem;
    }

    qor-base-component-skeleton {
      display: grid;
    }

    .linha {
      display: flex;
      margin: 0.75rem 0 1.25rem;
      gap: 0.75rem;
    }

    .qor-border {
      display: grid;
      flex: 1;
      padding: 10px 15px;
      gap: 4px;
    }
  `,
})
export class AlterarHorariosSkeletonComponent {}
