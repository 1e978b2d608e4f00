/*
 * Draws a radio button as a rounded tab item. The selection logic stays in the base class, whose
 * `checked` and `disabled` feed the tab.
 */
import { Component, forwardRef, input } from '@angular/core';
import { RadioButtonComponent } from '@app/ui-kit/radio/radio-button.component';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

/**
 * The provider hands out this same instance under the base class's token, so that whoever looks
 * for a RadioButtonComponent finds the pill too. The class is declared below its decorator, hence
 * forwardRef.
 */
@Component({
  selector: 'qor-radio-pill',
  imports: [TabsModule],
  providers: [{ provide: RadioButtonComponent, useExisting: forwardRef(() => RadioPillComponent) }],
  template: `
    <qor-tab-item
      rounded
      [label]="label()"
      [count]="count()"
      [icon]="icon()"
      [color]="color()"
      [selected]="checked"
      [disabled]="disabled"
    />
  `,
  styles: `
    :host {
      display: block;
      flex: none;
    }

    :host(.disabled) {
      opacity: 0.5;
      pointer-events: none;
    }
  `,
})
export class RadioPillComponent<Value = unknown> extends RadioButtonComponent<Value> {
  readonly icon = input('');
  readonly label = input('');
  readonly count = input('');

  /**
   * Drops the click of a disabled pill before the base class can act on it.
   */
  protected override onClick(radio: RadioButtonComponent<Value>): void {
    if (!this.disabled) super.onClick(radio);
  }
}
