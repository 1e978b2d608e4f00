/*
 * Renders one option of a dropdown list and turns a press on it into a `DropdownItemEvent` with
 * the option's value, its visible text and the original click. Whether a press counts isn't set
 * directly: it follows from `disabled` and from whether anybody listens to `itemClick`.
 */
import { booleanAttribute, Component, ElementRef, EventEmitter, inject, input, Output } from '@angular/core';
import { DropdownItemEvent } from '@app/ui-kit/dropdown/dropdown-item.event';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-dropdown-item',
  imports: [RippleModule],
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/click-events-have-key-events, @angular-eslint/template/interactive-supports-focus -- the field that opens the list handles the keyboard -->
    <div
      class="item"
      role="option"
      qorRipple
      rippleBorderRadius="0px"
      [attr.aria-selected]="selected()"
      [attr.aria-disabled]="disabled()"
      [rippleDisabled]="disabled()"
      [class.selected]="selected()"
      [class.disabled]="disabled()"
      [class.clickable]="clickable"
      (click)="handleClick($event)"
    >
      <ng-content />
    </div>
  `,
  styleUrl: './dropdown-item.component.scss',
})
export class DropdownItemComponent<Value = unknown> {
  readonly value = input<Value>();
  readonly selected = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  /**
   * An `EventEmitter` rather than `output()`, because `clickable` needs `observed`, and the
   * surrounding menu merges these emitters as observables.
   */
  @Output() readonly itemClick = new EventEmitter<DropdownItemEvent<Value>>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  get clickable(): boolean {
    return !this.disabled() && this.itemClick.observed;
  }

  /**
   * Read from the rendered element at the time of the press, so it matches what the page has
   * projected by then.
   */
  get text(): string {
    return this.element.textContent?.trim() ?? '';
  }

  protected handleClick(event: Event): void {
    if (this.clickable) this.itemClick.emit(new DropdownItemEvent('click', this.value(), this.text, event));
  }
}
