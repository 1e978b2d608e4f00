import { booleanAttribute, Directive, input, linkedSignal, output } from '@angular/core';
import { type ControlValueAccessor } from '@angular/forms';

@Directive()
export abstract class CheckboxBaseDirective implements ControlValueAccessor {
  readonly checkboxValue = input(false, { transform: booleanAttribute });
  readonly label = input<string>();
  readonly labelSize = input<'sm' | 'md' | 'lg'>('md');
  readonly size = input<'md' | 'sm'>('md');
  readonly outline = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });

  readonly checkboxValueChange = output<boolean>();
  /** Emits the same values as `checkboxValueChange`. */
  readonly changeCheckout = output<boolean>();

  protected readonly checked = linkedSignal(this.checkboxValue);
  protected readonly isDisabled = linkedSignal(this.disabled);
  private onChange?: (checked: boolean) => void;

  /** `checked` is the state before the press. */
  checkOption(checked: boolean): void {
    if (this.isDisabled()) return;
    this.checked.set(!checked);
    this.onChange?.(this.checked());
    this.checkboxValueChange.emit(this.checked());
    this.changeCheckout.emit(this.checked());
  }

  /** Emits no event. */
  writeValue(checked: boolean): void {
    this.checked.set(Boolean(checked));
  }

  registerOnChange(onChange: (checked: boolean) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(): void {
    // Never marks the form control as touched: the page does that when the form is submitted.
  }

  setDisabledState(disabled: boolean): void {
    this.isDisabled.set(disabled);
  }
}
