/*
 * Draws one option of a radio group as a button that fills the width of the list. The `checked`
 * state is inherited from `RadioButtonComponent`; this class adds the label and a way to hide the
 * row.
 */
import { booleanAttribute, Component, forwardRef, input } from '@angular/core';
import { RadioButtonComponent } from '@app/ui-kit/radio/radio-button.component';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/**
 * Provides itself as `RadioButtonComponent`, so that injecting or querying that class finds this
 * row as well. `forwardRef` is needed because the class isn't defined yet when the decorator's
 * argument is built.
 */
@Component({
  selector: 'qor-radio-list-item',
  imports: [RippleModule],
  providers: [{ provide: RadioButtonComponent, useExisting: forwardRef(() => RadioListItemComponent) }],
  template: `
    <button
      type="button"
      role="radio"
      qorRipple
      rippleBorderRadius="0 12px 12px 0"
      [attr.aria-checked]="checked"
      [class.checked]="checked"
    >
      {{ label() }}
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    :host(.invisible) {
      display: none;
    }

    button {
      width: 100%;
      padding: 0.375rem 0.5rem;
      border-radius: 0 12px 12px 0;
      font-size: 0.75rem;
    }

    .checked {
      background: var(--qor-color-complementary-second-main);
      color: var(--qor-color-secondary-main);
      font-weight: 700;
    }
  `,
  host: { '[class.invisible]': 'invisible()' },
})
export class RadioListItemComponent<Value = unknown> extends RadioButtonComponent<Value> {
  readonly label = input('');
  /** Hides the row without removing it from the radio group. */
  readonly invisible = input(false, { transform: booleanAttribute });
}
