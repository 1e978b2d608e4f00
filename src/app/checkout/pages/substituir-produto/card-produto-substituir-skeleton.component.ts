/*
 * Draws placeholder rows shaped like a product card: a square for the image beside three bars for
 * the text. The base skeleton component receives the row as a template, together with the number
 * of rows, so this component holds no logic of its own.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-card-produto-substituir-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton listDirection="vertical" [quantity]="quantity()">
      <ng-template #skeletonContent>
        <div class="cartao">
          <ng-container *qorSkeleton="true; width: '60px'; height: '60px'; radius: '3px'" />
          <div>
            <ng-container *qorSkeleton="true; width: '130px'; height: '15px'" />
            <ng-container *qorSkeleton="true; width: '214px'; height: '15px'" />
            <ng-container *qorSkeleton="true; width: '130px'; height: '10px'" />
          </div>
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    .cartao {
      display: flex;
      align-items: center;
      padding: 0.75rem 0;
      gap: 0.75rem;

      > div {
        display: grid;
        gap: 5px;
      }
    }
  `,
})
export class CardProdutoSubstituirSkeletonComponent {
  /**
   * The number of placeholder rows, 3 unless the parent sets another.
   */
  readonly quantity = input(3);
}
