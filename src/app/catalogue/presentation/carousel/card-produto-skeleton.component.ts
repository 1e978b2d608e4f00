/*
 * Draws grey placeholders in the shape of a product card: picture, round button, name and price.
 * The card is a template handed to the base skeleton component, together with the quantity and the
 * direction. The size decides the measures of the picture, the button and the name.
 */
import { Component, computed, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * A parent can reserve more height through the custom property `--altura`; without it the minimum
 * is 0. The button's margin of -2.25rem and the grid gap of 0.5rem together lift it 1.75rem into
 * the picture. With a root font of 16px that is 28px, so 7px of the small 35px button hang below
 * the edge.
 */
@Component({
  selector: 'qor-card-produto-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton [quantity]="quantity()" [listDirection]="listDirection()">
      <ng-template #skeletonContent>
        <div class="card" [class.small]="isSmall()">
          <ng-container *qorSkeleton="true; width: picture(); height: picture(); radius: '5px'" />
          <div class="button">
            <ng-container *qorSkeleton="true; width: button(); height: button()" />
          </div>
          <ng-container *qorSkeleton="true; width: picture(); height: isSmall() ? '15px' : '30px'" />
          <ng-container *qorSkeleton="true; width: '80px'; height: '33px'" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    .card {
      display: grid;
      min-height: var(--altura, 0);
      align-content: start;
      margin-right: 1.25rem;
      padding: 0.5rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      background: #fff;
      gap: 0.5rem;

      &.small {
        margin-right: 0.313rem;
      }
    }

    /* Stands for the button of a product card, which overlaps the lower edge of the picture. */
    .button {
      position: relative;
      margin-top: -2.25rem;
      border-radius: 50%;
      box-shadow: 0 0 0 3px #fff;
      justify-self: end;
    }
  `,
})
export class CardProdutoSkeletonComponent {
  readonly quantity = input(6);
  readonly listDirection = input<'horizontal' | 'vertical'>('horizontal');
  readonly size = input<'small' | 'medium'>('small');

  /**
   * The measures below depend on this flag: 130px and 35px for a small card, 170px and 44px for a
   * medium one.
   */
  protected readonly isSmall = computed(() => this.size() === 'small');
  protected readonly picture = computed(() => (this.isSmall() ? '130px' : '170px'));
  protected readonly button = computed(() => (this.isSmall() ? '35px' : '44px'));
}
