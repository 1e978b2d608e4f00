/*
 * Keeps at most one projected radio button selected and passes its value to the page or to a form.
 * A click reaches the group through the button's `changed` event, while a value from outside comes
 * through the `value` setter, which `writeValue` shares. Both end in `onRadioButtonChange`, which
 * unchecks the others, stores `selected` and calls `report`. The first selection is made in
 * `ngAfterContentInit`, since the buttons have to exist by then, and isn't reported.
 */
import {
  type AfterContentInit,
  Component,
  contentChildren,
  DestroyRef,
  effect,
  EventEmitter,
  forwardRef,
  inject,
  Input,
  input,
  Output,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { merge } from 'rxjs';
import { getBooleanValue } from '@app/ui-kit/radio/get-boolean-value';
import { RadioButtonComponent } from '@app/ui-kit/radio/radio-button.component';

/**
 * Shared by all groups, so that their default names differ: `qor-radio-group-0`,
 * `qor-radio-group-1` and so on.
 */
let groups = 0;

@Component({
  selector: 'qor-radio-group',
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => RadioGroupComponent), multi: true }],
  template: `
    @if (label()) {
      <span class="group-label">{{ label() }}</span>
    }
    <div
      [class]="'radios ' + direction()"
      [class.wrap]="wrap()"
      [class.visible]="visible()"
      [attr.inert]="disabled ? '' : null"
    >
      <ng-content />
    </div>
  `,
  styleUrl: './radio-group.component.scss',
  encapsulation: ViewEncapsulation.None,
  host: {
    role: 'radiogroup',
    '[attr.aria-label]': 'label()',
    '[attr.aria-disabled]': 'disabled || null',
    '[class.disabled]': 'disabled',
  },
})
export class RadioGroupComponent<Value = unknown> implements AfterContentInit, ControlValueAccessor {
  /** The value of the button that is checked at the start. By default, the first `value` that the page or form sets. */
  @Input() default: Value | null | undefined;
  readonly name = input(`qor-radio-group-${groups++}`);
  readonly color = input('primary');
  readonly label = input<string>();
  readonly direction = input<'vertical' | 'horizontal'>('vertical');
  readonly wrap = input(false, { transform: getBooleanValue });
  readonly visible = input(false, { transform: getBooleanValue });

  /** Not emitted in a form: the form control gets the value instead. */
  @Output() readonly valueChange = new EventEmitter<Value | null>();

  selected: RadioButtonComponent<Value> | null = null;
  touched = false;

  private readonly radios = contentChildren<RadioButtonComponent<Value>>(RadioButtonComponent, { descendants: true });
  private readonly destroyRef = inject(DestroyRef);
  private readonly isDisabled = signal(false);
  private onTouched?: () => void;
  /**
   * Emits to the page until a form calls `registerOnChange`, which replaces this function.
   */
  private report = (value: Value | null) => this.valueChange.emit(value);

  constructor() {
    // Runs again when the color or the set of buttons changes, so a button added later gets the
    // color too.
    effect(() => {
      const color = this.color();
      for (const radio of this.radios()) radio.groupColor.set(color);
    });
  }

  /**
   * Null if no button is selected.
   */
  get value(): Value | null {
    return (this.selected?.value() as Value | undefined) ?? null;
  }
  @Input() set value(value: Value | null | undefined) {
    // The buttons may not have their values yet at the first call, so the value is kept for
    // `ngAfterContentInit`. Storing null instead of undefined makes sure that a later value
    // doesn't become the default.
    if (this.default === undefined) this.default = value ?? null;
    const radio = this.findRadioButtonByValue(value);
    if (radio) {
      // Must come first, because `onRadioButtonChange` ignores a button that isn't checked. A new
      // choice made here is reported just like a click.
      radio.checked = true;
      this.onRadioButtonChange(radio);
    } else {
      // No button holds this value: the selection is cleared without a report.
      this.uncheckAll();
    }
  }

  get disabled(): boolean {
    return this.isDisabled();
  }
  @Input() set disabled(disabled: unknown) {
    this.isDisabled.set(getBooleanValue(disabled));
  }

  ngAfterContentInit(): void {
    for (const radio of this.getRadios()) radio.name.set(this.name());
    // This hook runs outside an injection context, so `takeUntilDestroyed` needs the `DestroyRef`
    // passed to it.
    merge(...this.getRadios().map((radio) => radio.changed))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((radio) => this.onRadioButtonChange(radio));

    // 0 is a real value although it is falsy. With null or an empty string, the button that the
    // page has marked as `checked` counts instead.
    if (this.default || this.default === 0) this.checkDefaultRadio();
    else this.selected = this.getCurrentCheckedRadio();
  }

  getRadios(): readonly RadioButtonComponent<Value>[] {
    return this.radios();
  }

  writeValue(value: Value | null): void {
    this.value = value;
  }

  registerOnChange(onChange: (value: Value | null) => void): void {
    this.report = onChange;
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
  }

  setDisabledState(disabled: boolean): void {
    this.disabled = disabled;
  }

  markAsTouched(): void {
    if (this.touched) return;
    this.touched = true;
    this.onTouched?.();
  }

  /**
   * Unchecking a button with `allowUncheck` ends at the first line, so the group keeps `selected`
   * and its value. `uncheckAll` also clears the new button, which is why it is checked again
   * afterwards.
   */
  private onRadioButtonChange(radio: RadioButtonComponent<Value>): void {
    if (!radio.checked || radio === this.selected) return;
    this.uncheckAll();
    radio.checked = true;
    this.selected = radio;
    this.report(this.value);
  }

  /**
   * Sets `selected` directly instead of calling `onRadioButtonChange`, so the start causes no
   * event. Without a matching button nothing changes.
   */
  private checkDefaultRadio(): void {
    const radio = this.findRadioButtonByValue(this.default);
    if (!radio) return;
    this.selected = radio;
    radio.checked = true;
  }

  private getCurrentCheckedRadio(): RadioButtonComponent<Value> | null {
    return this.getRadios().find(({ checked }) => checked) ?? null;
  }

  /**
   * Compares strictly: the string '1' doesn't find a button with the number 1.
   */
  private findRadioButtonByValue(value: unknown): RadioButtonComponent<Value> | undefined {
    return this.getRadios().find((radio) => radio.value() === value);
  }

  /**
   * Each button emits `checkedChange`, even one that was unchecked already.
   */
  private uncheckAll(): void {
    for (const radio of this.getRadios()) radio.checked = false;
    this.selected = null;
  }
}
