import { type AfterContentChecked, contentChild, Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';
import { FieldComponent } from '@app/ui-kit/field/field.component';

/** Tells the field which form control is inside. Apart from it, so that a search field needs no code of the forms. */
// eslint-disable-next-line @angular-eslint/directive-selector -- a field has it without being asked
@Directive({ selector: 'qor-field' })
export class FieldControlDirective implements AfterContentChecked {
  private readonly field = inject(FieldComponent);
  private readonly ngControl = contentChild(NgControl, { descendants: true });

  /** With each check: the control comes after the field, and changes with the form. */
  ngAfterContentChecked(): void {
    this.field.controlInside.set(this.ngControl()?.control);
  }
}
