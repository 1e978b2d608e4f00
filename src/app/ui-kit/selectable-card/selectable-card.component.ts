import { booleanAttribute, Component, input, linkedSignal, output, ViewEncapsulation } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A choice drawn as a card. The page projects elements with the attributes `title`, `body` and `control` into it. */
@Component({
  selector: 'qor-selectable-card',
  imports: [RippleModule],
  templateUrl: './selectable-card.component.html',
  styleUrl: './selectable-card.component.scss',
  encapsulation: ViewEncapsulation.None, // the styles must reach the elements that the page projects
  host: { '[class.full-width]': 'fullWidth() && !expanded()' },
})
export class SelectableCardComponent {
  readonly checked = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly disableAutoToggle = input(false, { transform: booleanAttribute });
  readonly showIcon = input(true, { transform: booleanAttribute });
  readonly iconSize = input<'medium' | 'large'>('medium');
  readonly changeTextColor = input(false, { transform: booleanAttribute });
  readonly fullWidth = input(true, { transform: booleanAttribute });
  readonly fullHeight = input(false, { transform: booleanAttribute });
  /** Draws a square tile instead of a row. */
  readonly expanded = input(false, { transform: booleanAttribute });
  readonly showControl = input(false, { transform: booleanAttribute });

  readonly changed = output<boolean>();

  protected readonly isChecked = linkedSignal(this.checked);

  /** Ignores keys that were pressed in an element inside the card. */
  protected handleKey(event: Event): void {
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    this.toggleChecked();
  }

  protected toggleChecked(): void {
    if (this.disabled()) return;
    if (!this.disableAutoToggle()) this.isChecked.update((checked) => !checked);
    this.changed.emit(this.isChecked());
  }
}
