/*
 * Turns a number into a row of five star icons: full, half or empty. Without `clickable` the stars
 * follow the `value` input. With it they become buttons and follow `selected`, which starts at 0
 * and changes only in `select`, so `value` then has no effect on them. The parent learns of a
 * choice only through `valueSelected`.
 */
import { booleanAttribute, Component, computed, input, output, signal } from '@angular/core';

/**
 * The hidden text in the template has its own fixed 5, so the two must change together.
 */
const STARS_QUANTITY = 5;

/** A rating as stars. With `clickable`, the customer can choose the rating. */
@Component({
  selector: 'qor-classificacao',
  template: `
    @for (star of stars(); track $index) {
      @if (clickable()) {
        <button
          type="button"
          [attr.aria-label]="'Nota ' + ($index + 1)"
          [attr.aria-pressed]="selected() === $index + 1"
          (click)="select($index + 1)"
        >
          <i [class]="star" aria-hidden="true"></i>
        </button>
      } @else {
        <i [class]="star" aria-hidden="true"></i>
      }
    }
    @if (!clickable()) {
      <span class="visually-hidden">Nota {{ value() ?? 0 }} de 5</span>
    }
    @if (quantity()) {
      <span class="quantity">({{ quantity() }})</span>
    }
  `,
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      color: #e2b100;
    }

    :host(.small) i {
      font-size: 12px;
    }

    :host(.padding) {
      padding-bottom: 0.625rem;
    }

    button i {
      font-size: 42px;

      &.icon-star_border {
        color: var(--qor-color-secondary-default-main);
      }
    }

    .quantity {
      margin-left: 0.25rem;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.875rem;
    }
  `,
  host: { '[class]': '"text-" + size()', '[class.padding]': 'paddingDesktop()' },
})
export class ClassificacaoComponent {
  readonly value = input<number | string | null>();
  /** The number of reviews; 0 isn't shown. */
  readonly quantity = input<number | null>();
  readonly clickable = input(false, { transform: booleanAttribute });
  readonly size = input('sm');
  readonly paddingDesktop = input(false, { transform: booleanAttribute });

  readonly valueSelected = output<number>();

  protected readonly selected = signal(0);
  protected readonly stars = computed(() => {
    // `value` may be a numeric string. Null, undefined and text that isn't a number all become 0,
    // which gives five empty stars.
    const value = this.clickable() ? this.selected() : Number(this.value()) || 0;
    return Array.from({ length: STARS_QUANTITY }, (_, star) => {
      // `star` counts from 0. For 3.5, stars 0 to 2 are full, star 3 has 0.5 left and is half, and
      // star 4 is empty. Every remainder between 0 and 1 gives a half star, so 3.1 looks like 3.9.
      if (value <= star) return 'icon-star_border';
      return value - star >= 1 ? 'icon-star' : 'icon-star_half';
    });
  });

  protected select(value: number): void {
    this.selected.set(value);
    this.valueSelected.emit(value);
  }
}
