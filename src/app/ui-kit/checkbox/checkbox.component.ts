import { Component, type ElementRef, forwardRef, viewChild } from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { CheckboxBaseDirective } from '@app/ui-kit/checkbox/checkbox-base.directive';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-checkbox',
  imports: [RippleModule],
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => CheckboxComponent), multi: true }],
  templateUrl: './checkbox.component.html',
  styleUrl: './checkbox.component.scss',
})
export class CheckboxComponent extends CheckboxBaseDirective {
  private readonly labelElement = viewChild.required<ElementRef<HTMLElement>>('labelElement');

  focus(): void {
    if (!this.isDisabled()) this.labelElement().nativeElement.focus();
  }
}
