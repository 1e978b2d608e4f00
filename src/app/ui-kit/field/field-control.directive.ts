import { type AfterContentChecked, contentChild, Directive, inject } from '@angular/core';
import { NgControl } from '@angular/forms';
import { FieldComponent } from '@app/ui-kit/field/field.component';

/** Shows the field the form control inside it. A field without one does without this, and without the forms' code. */
// eslint-disable-next-line @angular-eslint/directive-selector -- a field has it without being asked
@Directive({ selector: 'qor-field' })
export class FieldControlDirective implements AfterContentChecked {
  private readonly field = inject(FieldComponent);
  private readonly ngControl = contentChild(NgControl, { descendants: true });

  /** The control comes late, and another one with a new form. */
  ngAfterContentChecked(): void {
    this.field.controlInside.set(this.ngControl()?.control);
  }
}
