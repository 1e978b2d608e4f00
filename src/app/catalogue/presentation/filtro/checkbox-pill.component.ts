/*
 * Draws a checkbox as a rounded button that works inside Angular forms. The checked and disabled
 * states and the reaction to a click come from `CheckboxBaseDirective`, to which the button passes
 * its current state. `aria-checked` and the `checked` class read the same signal, so that screen
 * readers and eyes get the same answer.
 */
import { Component, forwardRef, input } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { CheckboxBaseDirective } from '@app/ui-kit/checkbox/checkbox-base.directive';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/**
 * `forwardRef` is needed because the decorator names the class before it is defined. `useExisting`
 * makes the form talk to this very instance instead of a second one.
 */
@Component({
  selector: 'qor-checkbox-pill',
  imports: [RippleModule],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CheckboxPillComponent), multi: true }],
  template: `
    <button
      type="button"
      role="checkbox"
      qorRipple
      rippleColor="color-primary-main"
      rippleBorderRadius="100px"
      [class]="labelSize()"
      [class.checked]="checked()"
      [disabled]="isDisabled()"
      [attr.aria-checked]="checked()"
      (click)="checkOption(checked())"
    >
      {{ label() }}
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      min-height: 2rem;
      padding: 0.25rem 0.75rem;
      border: 1px solid var(--qor-color-third-default-main);
      border-radius: 100px;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
    }

    .md {
      font-size: 0.875rem;
    }

    .lg {
      font-size: 1rem;
    }

    .checked {
      border-color: transparent;
      background: var(--qor-color-complementary-second-main);
      color: var(--qor-color-primary-main);
    }
  `,
})
export class CheckboxPillComponent extends CheckboxBaseDirective {
  /**
   * The value is also the button's CSS class. `sm` has no rule of its own and keeps the button's
   * 0.75rem.
   */
  override readonly labelSize = input<'sm' | 'md' | 'lg'>('sm');
}
