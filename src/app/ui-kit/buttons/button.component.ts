/*
 * Turns the inputs inherited from the base class into CSS classes for the template, and ties the
 * handling of focus to the `disabled` input.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { returnFocus } from '@app/core/shared/forms/return-focus';
import { ButtonBaseDirective } from '@app/ui-kit/buttons/button-base.directive';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-button',
  imports: [RippleModule],
  templateUrl: './button.component.html',
  styleUrl: './button.component.scss',
})
export class ButtonComponent extends ButtonBaseDirective {
  /** The Enter key in a field presses the form's first button whose `submits` is true. */
  readonly submits = input(true, { transform: booleanAttribute });

  /**
   * With the default inputs, the classes are `qor-button-medium`, `qor-button-raised` and
   * `rounded`. A new size or type therefore needs a matching rule in the style sheet.
   */
  protected readonly classes = computed(() => ({
    [`qor-button-${this.size()}`]: true,
    [`qor-button-${this.type()}`]: true,
    'qor-button-disabled': this.disabled(),
    'qor-button-icon': this.hasIcon(),
    'qor-button-custom-size': this.customSize(),
    'qor-button-custom-desktop': this.isDesktop(),
    'qor-button-none-border-desktop': this.btnBordNoneDesktop(),
    'qor-button-no-padding': this.noPadding(),
    rounded: this.rounded(),
  }));

  constructor() {
    super();
    // Passes the signal itself, not its present value: at construction the page's inputs aren't
    // set yet.
    returnFocus(this.disabled);
  }
}
