import { Component, computed, ElementRef, forwardRef, viewChild } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { CheckboxBaseDirective } from '@app/ui-kit/checkbox/checkbox-base.directive';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

let checkboxes = 0;

@Component({
  selector: 'qor-checkbox',
  imports: [RippleModule],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CheckboxComponent), multi: true }],
  templateUrl: './checkbox.component.html',
  styleUrl: './checkbox.component.scss',
})
export class CheckboxComponent extends CheckboxBaseDirective {
  protected readonly labelId = `qor-checkbox-label-${checkboxes}`;
  protected readonly textId = `qor-checkbox-text-${checkboxes++}`;

  private readonly box = viewChild.required<ElementRef<HTMLElement>>('box');
  /** Undefined if the page projects a text into the check box. */
  private readonly noText = viewChild('noText', { read: ElementRef });
  /** False for a check box without a text: the surrounding element must then have the role `checkbox` and a name. */
  protected readonly isNamed = computed(() => Boolean(this.label()) || !this.noText());

  focus(): void {
    if (!this.isDisabled()) this.box().nativeElement.focus();
  }
}
