/*
 * Fills the place of product cards with empty ones while the products load. A single template
 * describes the card, with a picture, a round button and two bars, and the base skeleton receives
 * it together with `quantity`.
 */
import { Component, input } from '@angular/core';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The picture and the button are created through `qorSkeleton` with a class name, hence
 * `::ng-deep` to style them. With a root font size of 16px, the margin of -26px and the gap of 8px
 * move the button 18px up into the picture, about half of its 35px.
 */
@Component({
  selector: 'qor-card-produto-lista-skeleton',
  imports: [SkeletonModule],
  template: `
    <qor-base-component-skeleton listDirection="vertical" [quantity]="quantity()">
      <ng-template #skeletonContent>
        <div class="card">
          <ng-container *qorSkeleton="true; height: '100%'; radius: '5px'; className: ['picture']" />
          <ng-container *qorSkeleton="true; width: '35px'; height: '35px'; className: ['button']" />
          <ng-container *qorSkeleton="true; height: '15px'" />
          <ng-container *qorSkeleton="true; width: '80px'; height: '33px'" />
        </div>
      </ng-template>
    </qor-base-component-skeleton>
  `,
  styles: `
    /* As many columns as for the product cards: with fewer, the placeholders would be higher than the cards. */
    qor-base-component-skeleton {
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
      min-height: 277px;
      flex-direction: column;
      padding: 0.5rem;
      border: 1px solid var(--qor-color-fourth-default-main);
      border-radius: 8px;
      gap: 0.5rem;

      ::ng-deep .picture {
        aspect-ratio: 1;
      }

      /* Stands for the button of a product card, which overlaps the lower edge of the picture. */
      ::ng-deep .button {
        position: relative;
        align-self: end;
        margin-top: -1.625rem;
        border-radius: 50%;
        box-shadow: 0 0 0 3px #fff;
      }
    }
  `,
})
export class CardProdutoListaSkeletonComponent {
  /**
   * The default fills one row of 6 columns, or three rows of 2.
   */
  readonly quantity = input(6);
}
