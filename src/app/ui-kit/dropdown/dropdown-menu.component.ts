/*
 * Shows the projected options in a listbox and passes their presses on through a single
 * `itemClick`, so that the surrounding component needs one listener instead of one for each
 * option. `open` only switches CSS classes, so the options stay in the document while the list is
 * closed.
 */
import {
  type AfterContentInit,
  booleanAttribute,
  Component,
  contentChildren,
  DestroyRef,
  inject,
  input,
  output,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { merge } from 'rxjs';
import { DropdownItemComponent } from '@app/ui-kit/dropdown/dropdown-item.component';
import { type DropdownItemEvent } from '@app/ui-kit/dropdown/dropdown-item.event';

/**
 * The chosen value is set on the list's frame as a CSS class, so these names must match the class
 * names in the styles.
 */
export type DropdownDirection =
  | 'top-left-to-bottom-right'
  | 'top-right-to-bottom-left'
  | 'bottom-left-to-top-right'
  | 'bottom-right-to-top-left'
  | 'left-to-right'
  | 'right-to-left'
  | 'top-to-bottom'
  | 'bottom-to-top';

/**
 * The list of options that a field opens. The surrounding component opens and closes the list, and sets the selected
 * option.
 */
@Component({
  selector: 'qor-dropdown-menu',
  template: `
    <div
      class="dropdown-content"
      [class]="animationDirection()"
      [class.show]="open()"
      [class.hide]="!open()"
      [class.qor-common-backdrop]="backdrop()"
    >
      <div
        class="list"
        role="listbox"
        tabindex="-1"
        aria-label="Opções"
        [attr.id]="listId() || null"
        [class.scroll-style]="isDesktop()"
      >
        <ng-content />
      </div>
    </div>
  `,
  styleUrl: './dropdown-menu.component.scss',
  host: { '[class.open]': 'open()' },
})
export class DropdownMenuComponent implements AfterContentInit {
  readonly open = input(false, { transform: booleanAttribute });
  readonly backdrop = input(false, { transform: booleanAttribute });
  readonly animationDirection = input<DropdownDirection>('bottom-right-to-top-left');
  readonly isDesktop = input(false, { transform: booleanAttribute });

  /** The `id` attribute of the list, for `aria-controls` of the field that opens the list. */
  readonly listId = input('');

  readonly itemClick = output<DropdownItemEvent>();

  /**
   * With `descendants`, options nested in other projected elements are found as well.
   */
  private readonly items = contentChildren(DropdownItemComponent, { descendants: true });
  /**
   * Kept in a field because `takeUntilDestroyed` is called in a lifecycle hook, outside the
   * injection context, where it can't look this up itself.
   */
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Waits for the content because the query has no results in the constructor. Subscribing also
   * makes these options observed, and without an observer an option ignores presses.
   */
  ngAfterContentInit(): void {
    merge(...this.items().map((item) => item.itemClick))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((event) => this.itemClick.emit(event));
  }
}
