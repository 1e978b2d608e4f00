import {
  afterEveryRender,
  booleanAttribute,
  ChangeDetectorRef,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  forwardRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { DropdownItemEvent } from '@app/ui-kit/dropdown/dropdown-item.event';
import { DropdownModule } from '@app/ui-kit/dropdown/dropdown.module';
import { type FieldMessages } from '@app/ui-kit/field/field.component';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SelectItemEvent } from '@app/ui-kit/select/select-item.event';

export interface SelectOption<Value = unknown> {
  value: Value;
  text: string;
  disabled?: boolean;
  /** CSS classes of an icon that is shown before the text. */
  icon?: string;
}

/** Compares two values as texts, so that 1 equals "1": forms and back ends mix numbers and texts. */
const matches = (one: unknown, other: unknown): boolean =>
  one === other || (one == null ? other == null : other != null && String(one) === String(other));

/** Smallest distance between the list and the window's left edge, in pixels. */
const GAP = 8;

let selects = 0;

/** Picks one value from a list. Use it as a form control, or with `value` and `itemSelected`. */
@Component({
  selector: 'qor-select',
  imports: [DropdownModule, FieldModule, RippleModule],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => SelectComponent), multi: true }],
  templateUrl: './select.component.html',
  styleUrl: './select.component.scss',
})
export class SelectComponent implements ControlValueAccessor {
  readonly options = input<readonly SelectOption[] | null>();
  readonly value = input<unknown>();
  readonly label = input('');
  readonly placeholder = input('');
  readonly message = input<FieldMessages | null>([]);
  /** By default, the select looks invalid while its form control is touched and invalid. */
  readonly error = input<unknown>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly showMessage = input(false, { transform: booleanAttribute });
  readonly showEmpty = input(true, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });

  /**
   * Emits each new value, even if the page or the form has set it. Emits a choice of the customer twice, so listeners
   * must accept the same value again.
   */
  readonly itemSelected = output<SelectItemEvent>();

  protected readonly listId = `qor-select-list-${selects++}`;
  protected readonly open = signal(false);
  protected readonly invertX = signal(true);
  protected readonly invertY = signal(false);
  protected readonly inputString = signal('');
  protected readonly isDisabled = linkedSignal(this.disabled);
  protected readonly animationY = computed(() => (this.invertY() ? 'bottom-to-top' : 'top-to-bottom'));
  /**
   * The options with the selected value. Found only when the value is set: new `options` don't change the selection.
   */
  protected readonly selected = signal<ReadonlySet<SelectOption>>(new Set());

  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly input = viewChild.required<ElementRef<HTMLInputElement>>('input');
  private readonly dropDown = viewChild.required<ElementRef<HTMLElement>>('dropDown');
  private current: unknown;
  private onChange: (value: unknown) => void = () => undefined;
  private onTouched: () => void = () => undefined;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.dropDown().nativeElement.remove()); // it may have left this component
    OpenOverlays.register(this.open, () => this.close());
    let given = false;
    effect(() => {
      const value = this.value();
      given ||= value !== undefined;
      if (given) untracked(() => this.setValue(value));
    });
    afterEveryRender(() => {
      if (this.open()) this.setupDropdownPosition();
    });
  }

  writeValue(value: unknown): void {
    if (value === this.current) return;
    this.setValue(value);
    this.onChange(value);
    this.onTouched();
  }

  registerOnChange(onChange: (value: unknown) => void): void {
    this.onChange = onChange;
  }

  registerOnTouched(onTouched: () => void): void {
    this.onTouched = onTouched;
    this.changeDetector.markForCheck(); // lets the field look up the form control, which the form may have replaced
  }

  setDisabledState(disabled: boolean): void {
    this.isDisabled.set(disabled);
  }

  protected toggle(): void {
    if (this.isDisabled()) return;
    if (this.open()) {
      this.close();
    } else {
      this.open.set(true);
      const list = this.dropDown().nativeElement;
      // Chrome before 114 and Safari before 17 have no popovers: the list must leave what would cut it off.
      if ('popover' in list) list.showPopover();
      else document.body.append(list);
    }
    this.input().nativeElement.focus();
  }

  protected close(): void {
    if (!this.open()) return;
    this.open.set(false);
    this.dropDown().nativeElement.hidePopover?.();
  }

  /**
   * Closes the list if the field has lost the focus, and lets the form show an error. Waits first, because a press on
   * the arrow icon takes the focus away and then gives it back.
   */
  protected handleInputBlur(): void {
    setTimeout(() => {
      if (document.activeElement === this.input().nativeElement) return;
      this.close();
      this.onTouched();
    }, 100);
  }

  protected handleMenuItemClick(event: DropdownItemEvent): void {
    if (!matches(this.current, event.value)) this.setSelectedItem(event.value, event.text, event);
    this.close();
  }

  protected handleKeyDown(event: KeyboardEvent): void {
    const { key } = event;
    // Let the browser handle Tab. While the list is closed, Escape is meant for the dialog around the field.
    if (key === 'Tab' || (key === 'Escape' && !this.open())) return;
    event.preventDefault();
    if (key === 'Enter' || key === ' ') this.toggle();
    else if (key === 'Escape') {
      event.stopPropagation();
      this.close();
    } else this.chooseByKey(event);
  }

  private chooseByKey(event: KeyboardEvent): void {
    const { key } = event;
    const isArrow = key === 'ArrowDown' || key === 'ArrowUp';
    if (!isArrow && key?.length !== 1) return;
    const candidates = (this.options() ?? []).filter(
      ({ disabled, text }) => !disabled && (isArrow || text.toUpperCase().startsWith(key.toUpperCase())),
    );
    const position = candidates.findIndex((option) => this.selected().has(option));
    const next =
      key === 'ArrowUp'
        ? candidates.at(position < 1 ? -1 : position - 1)
        : candidates[(position + 1) % candidates.length];
    if (next) this.setSelectedItem(next.value, next.text, event);
  }

  private setSelectedItem(value: unknown, text: string | undefined, cause: Event): void {
    this.writeValue(value);
    this.itemSelected.emit(new SelectItemEvent(value, text, cause));
  }

  private setValue(value: unknown): void {
    this.current = value;
    const options = this.options();
    if (!options) return;
    const matching = options.filter((option) => matches(option.value, value));
    this.inputString.set(value ? (matching[0]?.text ?? '') : '');
    this.selected.set(new Set(matching));
    this.itemSelected.emit(new SelectItemEvent(value, matching[0]?.text, new DropdownItemEvent('click', value)));
  }

  protected setupDropdownPosition(): void {
    const wrapper = this.dropDown().nativeElement;
    const list = wrapper.querySelector<HTMLElement>('.list');
    if (!list) return;
    const { clientWidth, clientHeight } = document.documentElement;
    const field = this.input().nativeElement.getBoundingClientRect();
    wrapper.style.width = `${field.width}px`;
    const { offsetWidth, offsetHeight } = list;

    this.invertX.set(clientWidth - field.left <= offsetWidth);
    this.invertY.set(clientHeight - field.bottom <= offsetHeight && field.top - offsetHeight >= 0);
    const left = this.invertX() ? Math.max(field.right - offsetWidth, GAP) : field.left;
    const top = this.invertY() ? field.top - offsetHeight : field.bottom;
    Object.assign(wrapper.style, { left: `${left}px`, top: `${Math.min(top, clientHeight - offsetHeight)}px` });
  }
}
