/*
 * Draws two or three options as buttons, of which at most one is active. A press sets the active
 * option here at once and then tells the parent, so the switch also works if the parent never
 * updates `optionChecked`. Options are compared by identity, so an equal copy of an option
 * wouldn't be marked as active.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IsOnlyOneEnablePipe } from '@app/core/shared/pipes/is-only-one-enable.pipe';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

export interface SwitchOption {
  label: string;
  /** The CSS class of a glyph, or empty. */
  icon: string;
  /**
   * The button gets `aria-disabled` rather than `disabled`, so it still receives clicks, and the
   * template has to block them.
   */
  disabled?: boolean;
}

@Component({
  selector: 'qor-switch',
  imports: [RippleModule],
  providers: [IsOnlyOneEnablePipe],
  template: `
    @for (option of options(); track $index) {
      <button
        type="button"
        qorRipple
        rippleColor="color-primary-main"
        rippleBorderRadius="100px"
        [rippleDisabled]="option.disabled ?? false"
        [class.active]="option === active()"
        [class.disabled]="option.disabled"
        [attr.aria-pressed]="option === active()"
        [attr.aria-disabled]="option.disabled ?? false"
        (click)="option.disabled ? $event.preventDefault() : checkOption(option)"
      >
        @if (option.icon) {
          <i [class]="option.icon" aria-hidden="true"></i>
        }
        {{ option.label }}
      </button>
    }
  `,
  styleUrl: './switch.component.scss',
  host: { '[class.only-one]': 'onlyOneEnabled()' },
})
export class SwitchComponent<Option extends SwitchOption = SwitchOption> {
  readonly firstOption = input.required<Option>();
  readonly secondOption = input.required<Option>();
  readonly thirdOption = input<Option | null>();
  /**
   * The active option: the same object as `firstOption`, `secondOption` or `thirdOption`. By default, the first option
   * is active.
   */
  readonly optionChecked = input<Option | null>();

  readonly changedItemActive = output<Option>();

  private readonly isOnlyOneEnable = inject(IsOnlyOneEnablePipe);

  /**
   * Undefined selects the first option, while null selects none. A press overrides this until an
   * input read here changes: passing the same object again doesn't undo the press.
   */
  protected readonly active = linkedSignal(() =>
    this.optionChecked() === undefined ? this.firstOption() : this.optionChecked(),
  );
  /**
   * The third option is optional, so null and undefined are left out before drawing.
   */
  protected readonly options = computed(() =>
    [this.firstOption(), this.secondOption(), this.thirdOption()].filter((option) => option != null),
  );
  protected readonly onlyOneEnabled = computed(() => this.isOnlyOneEnable.transform(this.options()));

  /**
   * Doesn't check `disabled`, which the template does before the call. It emits even if the option
   * is already active.
   */
  checkOption(option: Option): void {
    this.active.set(option);
    this.changedItemActive.emit(option);
  }
}
