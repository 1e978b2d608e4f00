/*
 * Draws a row of page buttons between a back and a forward button. The current page and the number
 * of pages are derived from `paginator`, and `entries` turns them into the list of buttons, in
 * which a 0 becomes a disabled "...". A click just emits the wanted page: the highlighted button
 * changes when the parent passes a new `paginator`.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Paginator } from '@app/core/models/api';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** The entry in `pages` for page numbers that are left out. Shown as "...". */
const GAP = 0;

@Component({
  selector: 'qor-pagination',
  imports: [ButtonsModule],
  template: `
    <qor-button
      type="outline"
      aria-label="Página anterior"
      [disabled]="page() <= 1"
      (btnClick)="pageClick.emit(page() - 1)"
    >
      <i class="icon-chevron_left" aria-hidden="true"></i>
    </qor-button>
    @for (entry of pages(); track $index) {
      <qor-button
        [type]="entry === page() ? 'raised' : 'normal'"
        [disabled]="!entry"
        [aria-label]="entry ? 'Página ' + entry : undefined"
        (btnClick)="pageClick.emit(entry)"
      >
        {{ entry || '...' }}
      </qor-button>
    }
    <qor-button
      type="outline"
      aria-label="Próxima página"
      [disabled]="page() >= total()"
      (btnClick)="pageClick.emit(page() + 1)"
    >
      <i class="icon-chevron_right" aria-hidden="true"></i>
    </qor-button>
  `,
  styles: `
    :host {
      display: flex;
      justify-content: center;
      gap: 0.25rem;
    }

    qor-button ::ng-deep .qor-button {
      width: 2.25rem;
      height: 2.25rem;
      padding: 0;
      font-size: 0.875rem;
    }
  `,
  host: { role: 'navigation', 'aria-label': 'Páginas' },
})
export class PaginationComponent {
  readonly paginator = input<Pick<Paginator, 'page' | 'total_pages'> | null>();

  readonly pageClick = output<number>();

  /**
   * Read once, on creation: resizing the window later doesn't change the number of buttons.
   */
  private readonly visible = inject(LayoutUtilsService).isDesktop() ? 10 : 5;

  protected readonly page = computed(() => this.paginator()?.page ?? 1);
  protected readonly total = computed(() => this.paginator()?.total_pages ?? 0);
  protected readonly pages = computed(() => entries(this.page(), this.total(), this.visible));
}

const range = (from: number, quantity: number) => Array.from({ length: quantity }, (_, index) => from + index);

/**
 * Returns the numbers of the first page, the last page and the pages around the current page. A `GAP` stands for the
 * numbers left out.
 */
const entries = (page: number, total: number, visible: number): number[] => {
  // Written as a negation so that NaN gives an empty list too. The upper bound also stops
  // Infinity.
  if (!(total > 0) || total > Number.MAX_SAFE_INTEGER) return [];
  if (total <= visible) return range(1, total);

  const isEven = visible % 2 === 0;
  const half = Math.floor(visible / 2);
  // Near the start. With 10 visible, page 5 of 20 gives 1 to 9, a gap and 20.
  if (page <= (isEven ? half : half + 1)) return [...range(1, Math.max(1, visible - 1)), GAP, total];
  // Near the end. With 10 visible, page 16 of 20 gives 1, a gap and 12 to 20.
  if (page - (total - half) >= (isEven ? 1 : 0)) return [1, GAP, ...range(total - visible + 2, visible - 1)];

  const middle = Math.max(1, visible - 3);
  // With 10 visible, page 10 of 20 has 7 numbers in the middle, from 10 - 4 + 1 = 7 to 13. With 5
  // visible there are 2: the current page and the next.
  const start = middle === 1 ? page : page - Math.ceil(middle / 2) + 1;
  return [1, GAP, ...range(start, middle), GAP, total];
};
