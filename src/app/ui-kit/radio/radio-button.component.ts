import { Component, EventEmitter, Input, input, Output, signal, ViewEncapsulation } from '@angular/core';
import { getBooleanValue } from '@app/ui-kit/radio/get-boolean-value';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A choice in a `qor-radio-group`. The other widgets that such a group accepts extend this class. */
@Component({
  selector: 'qor-radio-button',
  imports: [RippleModule],
  templateUrl: './radio-button.component.html',
  styleUrl: './radio-button.component.scss',
  encapsulation: ViewEncapsulation.None, // pages restyle the buttons
  host: { '[class.disabled]': 'disabled', '(click)': 'onClick(this)' },
})
export class RadioButtonComponent<Value = unknown> {
  readonly value = input<Value | ''>('');
  readonly allowUncheck = input(false, { transform: getBooleanValue });

  /** `name` and `groupColor` are set by the surrounding group. */
  readonly name = signal('');
  readonly groupColor = signal<string | undefined>(undefined);
  readonly color = input('primary');

  /** Emits with every assignment of `checked`, by a binding, a click or the group. */
  @Output() readonly checkedChange = new EventEmitter<unknown>();
  /** Emits after a click has changed the state. */
  @Output() readonly changed = new EventEmitter<RadioButtonComponent<Value>>();

  private readonly isChecked = signal(false);
  private readonly isDisabled = signal(false);

  get checked(): boolean {
    return this.isChecked();
  }
  @Input() set checked(checked: unknown) {
    this.isChecked.set(getBooleanValue(checked));
    this.checkedChange.emit(checked);
  }

  get disabled(): boolean {
    return this.isDisabled();
  }
  @Input() set disabled(disabled: unknown) {
    this.isDisabled.set(getBooleanValue(disabled));
  }

  protected onClick(radio: RadioButtonComponent<Value>): void {
    if (this.checked && !this.allowUncheck()) return;
    this.checked = !this.checked;
    this.changed.emit(radio);
  }
}
