import { Component, EventEmitter, Input, input, Output, signal, ViewEncapsulation } from '@angular/core';
import { getBooleanValue } from '@app/ui-kit/radio/get-boolean-value';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A button in a `qor-radio-group`. Other widgets can be used in such a group if they extend this class. */
@Component({
  selector: 'qor-radio-button',
  imports: [RippleModule],
  templateUrl: './radio-button.component.html',
  styleUrl: './radio-button.component.scss',
  encapsulation: ViewEncapsulation.None, // so that pages can restyle the button
  host: { '[class.disabled]': 'disabled', '(click)': 'onClick(this)' },
})
export class RadioButtonComponent<Value = unknown> {
  readonly value = input<Value | ''>('');
  readonly allowUncheck = input(false, { transform: getBooleanValue });

  /** `name` and `groupColor` are set by the surrounding group. */
  readonly name = signal('');
  readonly groupColor = signal<string | undefined>(undefined);
  readonly color = input('primary');

  /** Emits each time that `checked` is set: by the page, by a click or by the group. */
  @Output() readonly checkedChange = new EventEmitter<unknown>();
  /** Emits only after a click has changed `checked`. */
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
