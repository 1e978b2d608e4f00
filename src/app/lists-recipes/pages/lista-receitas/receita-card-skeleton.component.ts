/*
 * Draws placeholders in the shape of a recipe card while recipes load. It gives the base skeleton
 * one card as a template, with bars for the picture, the description and the number of
 * ingredients.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The first bar is 140px high, like the picture in the recipe card, and the padding, border,
 * radius and gap of `.card` are the same as there. Change both together, or the page will move
 * when the recipes arrive.
 */
@Component({
  selector: 'qor-receita-card-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton [quantity]="quantity()" [listDirection]="listDirection()">
      <ng-template #skeletonContent>
        <div class="card">
          <ng-container *qorSkeleton="true; height: '140px'; radius: '5px'" />
          <ng-container *qorSkeleton="true; height: '16px'" />
          <ng-container *qorSkeleton="true; width: '100px'; height: '20px'" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    /* The placeholder must not be the scroll anchor: when cards are added above it, the page would scroll down. */
    :host {
      display: block;
      overflow-anchor: none;
    }

    /* Keep these columns equal to those of the list of recipes, so that nothing moves when the recipes arrive. */
    .flex-wrap {
      display: grid;
      padding: 0.5rem;
      gap: 0.5rem;
      grid-template-columns: repeat(2, minmax(0, 1fr));

      @media (min-width: 768px) {
        grid-template-columns: repeat(4, minmax(0, 1fr));
      }

      @media (min-width: 1024px) {
        grid-template-columns: repeat(6, minmax(0, 1fr));
      }
    }

    .card {
      display: flex;
      flex-direction: column;
      padding: 0.5rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      gap: 0.5rem;
    }
  `,
})
export class ReceitaCardSkeletonComponent {
  /**
   * A default only: the list of recipes asks for 4.
   */
  readonly quantity = input(6);
  readonly listDirection = input<'horizontal' | 'vertical'>('horizontal');
}
