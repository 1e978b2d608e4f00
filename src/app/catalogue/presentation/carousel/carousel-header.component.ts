/*
 * Draws the line above a carousel, with the title and, if there is more to see, a button at the
 * other end. While loading, two grey bars stand in for both. The header doesn't decide where the
 * button leads: it emits the click and leaves the rest to its parent.
 */
import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-carousel-header',
  imports: [SkeletonModule],
  template: `
    @if (isLoading()) {
      <ng-container *qorSkeleton="true; width: '190px'; height: '20px'" />
      <ng-container *qorSkeleton="true; width: '50px'; height: '20px'" />
    } @else {
      <h2>{{ title() }}</h2>
      @if (showAll() || quantity()) {
        <button type="button" (click)="showMoreClick.emit($event)">
          @if (showAll()) {
            ver todos
          } @else {
            mais <b>{{ quantity() }}</b>
          }
          <i class="icon-chevron_right" aria-hidden="true"></i>
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      min-height: 1.5rem;
      align-items: center;
      justify-content: space-between;
      margin-bottom: 0.5rem;
      gap: 1rem;
    }

    :host(.phone) {
      margin-bottom: 0.75rem;
    }

    :host(.margins) {
      padding: 0 0.938rem;
    }

    h2 {
      min-width: 0;
      font-size: 1.125rem;
      font-weight: 700;
      overflow-wrap: anywhere;
    }

    button {
      position: relative;
      display: flex;
      flex: none;
      align-items: center;
      color: var(--qor-color-primary-main);
      font-size: 0.875rem;
      gap: 0.25rem;

      /* Enlarges the area that can be pressed beyond the visible button. */
      &::after {
        position: absolute;
        inset: -0.75rem;
        content: '';
      }
    }

    i {
      font-size: 1.25rem;
    }
  `,
  host: {
    '[class.margins]': 'applySideMargins()',
    '[class.phone]': 'isMobile',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class CarouselHeaderComponent {
  readonly title = input<string | null>('');
  /**
   * With 0 the button disappears, unless `showAll` is set.
   */
  readonly quantity = input(0);
  readonly showAll = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  /**
   * On by default, so a parent with padding of its own has to pass false. `booleanAttribute` also
   * takes the text "false" as false.
   */
  readonly applySideMargins = input(true, { transform: booleanAttribute });

  readonly showMoreClick = output<Event>();

  /**
   * Read once at creation, so the `phone` class doesn't change during the life of the header.
   */
  protected readonly isMobile = inject(LayoutUtilsService).isMobile();
}
